namespace Brindlefog.Shell;

/// <summary>Where the rules of the game ask for sounds by name. Silent until somebody listens.</summary>
public static class SoundEvents
{
    public static event Action<string>? Played;

    public static void Play(string name) => Played?.Invoke(name);
}
