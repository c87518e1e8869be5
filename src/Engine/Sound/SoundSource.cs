namespace Engine;

/// <summary>Music or ambience that goes round until it is stopped, and goes on from there when it is played again.</summary>
public sealed class SoundSource
{
    readonly Mixer? mixer;
    readonly SoundGroup group;
    readonly Performance? performance;

    /// <param name="mixer">None where nothing can be heard.</param>
    /// <param name="group">Which volume it follows.</param>
    /// <param name="performance">None for a sound that cannot be played.</param>
    internal SoundSource(Mixer? mixer, SoundGroup group, Performance? performance)
    {
        (this.mixer, this.group, this.performance) = (mixer, group, performance);
    }

    /// <summary>Whether it was asked to play and not to stop since; also where nothing can be heard.</summary>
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
