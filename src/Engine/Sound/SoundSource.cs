namespace Engine.Sound;

/// <summary>Music or ambience that goes on until it is stopped.</summary>
public sealed class SoundSource
{
    readonly Mixer? mixer;
    readonly SoundGroup group;
    readonly Task<Clip?> clip;
    readonly Lock gate = new();
    int playing;
    int calls;

    internal SoundSource(Mixer? mixer, SoundGroup group, Task<Clip?> clip)
    {
        (this.mixer, this.group, this.clip) = (mixer, group, clip);
    }

    /// <summary>Whether it was asked to play and not to stop since; also where nothing can be heard.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Plays from the start, also when it is playing already.</summary>
    /// <param name="fadeIn">Seconds.</param>
    public void Play(float fadeIn = 0)
    {
        lock (gate)
        {
            mixer?.Stop(playing);
            playing = 0;
            IsPlaying = true;
            if (mixer == null) return;

            var call = ++calls;
            if (clip.IsCompleted) Begin(call, fadeIn);
            else clip.ContinueWith(_ => Begin(call, fadeIn), TaskScheduler.Default);
        }
    }

    /// <param name="fadeOut">Seconds.</param>
    public void Stop(float fadeOut = 0)
    {
        lock (gate)
        {
            calls++;
            IsPlaying = false;
            mixer?.Stop(playing, fadeOut);
            playing = 0;
        }
    }

    /// <summary>A piece may be ready only after it was stopped again.</summary>
    void Begin(int call, float fadeIn)
    {
        lock (gate)
            if (call == calls && clip.Result is { } ready)
                playing = mixer!.Start(ready, group, isLoop: true, fadeIn: fadeIn);
    }
}
