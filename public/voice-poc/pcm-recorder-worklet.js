/** Hands every block of sound to the page while it records. All else is done there. */
class PcmRecorderProcessor extends AudioWorkletProcessor {
  constructor() {
    super();
    this.recording = false;
    this.port.onmessage = ({ data }) => {
      if (data?.command === "start") this.recording = true;
      if (data?.command === "stop") this.recording = false;
    };
  }

  process(inputs) {
    const samples = inputs[0]?.[0];
    // A copy: the engine writes the next block into the same memory.
    if (this.recording && samples?.length) this.port.postMessage(samples.slice());
    return true;
  }
}

registerProcessor("pcm-recorder-processor", PcmRecorderProcessor);
