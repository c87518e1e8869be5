namespace Engine;

/// <summary>Music or ambience that loops. When played again after a stop, it continues where it was.</summary>
public sealed class SoundSource
{
    readonly Mixer? mixer;
    readonly SoundGroup group;
    readonly StreamedSound? sound;

    /// <param name="mixer">Null without an audio device.</param>
    /// <param name="sound">Null if the sound can't be played.</param>
    internal SoundSource(Mixer? mixer, SoundGroup group, StreamedSound? sound)
    {
        (this.mixer, this.group, this.sound) = (mixer, group, sound);
    }

    /// <summary>Whether it was started and not stopped since, even if nothing can be heard.</summary>
    public bool IsPlaying { get; private set; }

    /// <param name="fadeIn">Seconds.</param>
    public void Play(float fadeIn = 0)
    {
        IsPlaying = true;
        if (sound is not null)
            mixer?.Start(sound, group, fadeIn: fadeIn);
    }

    /// <param name="fadeOut">Seconds.</param>
    public void Stop(float fadeOut = 0)
    {
        IsPlaying = false;
        if (sound is not null)
            mixer?.Stop(sound, fadeOut);
    }
}
