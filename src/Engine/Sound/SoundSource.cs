namespace Engine;

/// <summary>Music or ambience that loops. When played again after a stop, it continues where it was.</summary>
public sealed class SoundSource
{
    readonly Mixer? mixer;
    readonly SoundGroup group;
    readonly StreamedSound? performance;

    /// <param name="mixer">Null without an audio device.</param>
    /// <param name="performance">Null if the sound can't be played.</param>
    internal SoundSource(Mixer? mixer, SoundGroup group, StreamedSound? performance)
    {
        (this.mixer, this.group, this.performance) = (mixer, group, performance);
    }

    /// <summary>Whether it was started and not stopped since, even if nothing can be heard.</summary>
    public bool IsPlaying { get; private set; }

    /// <param name="fadeIn">Seconds.</param>
    public void Play(float fadeIn = 0)
    {
        IsPlaying = true;
        if (performance is not null)
            mixer?.Start(performance, group, fadeIn: fadeIn);
    }

    /// <param name="fadeOut">Seconds.</param>
    public void Stop(float fadeOut = 0)
    {
        IsPlaying = false;
        if (performance is not null)
            mixer?.Stop(performance, fadeOut);
    }
}
