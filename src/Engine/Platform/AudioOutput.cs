using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The audio device. It requests samples on a thread of its own.</summary>
sealed unsafe class AudioOutput : IDisposable
{
    const int Channels = 2;

    /// <summary>A frame of audio is one sample for each channel.</summary>
    const int FrameBytes = Channels * sizeof(float);
    const int ChunkFrames = 512;

    readonly Fill fill;
    readonly float[] chunk = GC.AllocateArray<float>(ChunkFrames * Channels, pinned: true);
    GCHandle self;
    SDL_AudioStream* stream;

    AudioOutput(Fill fill) => this.fill = fill;

    /// <summary>Writes the next frames, left and right interleaved. Called on the audio thread.</summary>
    public delegate void Fill(Span<float> samples);

    /// <returns>Null if there is no audio device.</returns>
    public static AudioOutput? Open(int rate, Fill fill)
    {
        // Twice the usual 23 ms: a slow computer that loads the game holds this thread up for longer than that.
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "2048"u8);
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            Log.Info($"Sound isn't available: {SDL_GetError()}");
            return null;
        }

        var output = new AudioOutput(fill);
        output.self = GCHandle.Alloc(output);
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = Channels, freq = rate };
        output.stream = SDL_OpenAudioDeviceStream(
            SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &ProvideSamples, GCHandle.ToIntPtr(output.self));
        if (output.stream != null && SDL_ResumeAudioStreamDevice(output.stream))
            return output;

        Log.Info($"Sound isn't available: {SDL_GetError()}");
        output.Dispose();
        return null;
    }

    /// <summary>Stops requesting samples, so that all sounds later continue where they were.</summary>
    public void Pause() => SDL_PauseAudioStreamDevice(stream);

    public void Resume() => SDL_ResumeAudioStreamDevice(stream);

    public void Dispose()
    {
        if (!self.IsAllocated)
            return;
        if (stream != null)
            SDL_DestroyAudioStream(stream);
        self.Free();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void ProvideSamples(nint self, SDL_AudioStream* stream, int missingBytes, int totalBytes)
    {
        var output = (AudioOutput)GCHandle.FromIntPtr(self).Target!;
        while (missingBytes > 0)
        {
            var missingFrames = (missingBytes + FrameBytes - 1) / FrameBytes;
            var samples = output.chunk.AsSpan(0, Math.Min(ChunkFrames, missingFrames) * Channels);
            output.fill(samples);
            fixed (float* data = samples)
                SDL_PutAudioStreamData(stream, (nint)data, samples.Length * sizeof(float));
            missingBytes -= samples.Length * sizeof(float);
        }
    }
}
