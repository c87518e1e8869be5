using System.Collections.Concurrent;
using System.Diagnostics;

namespace Engine;

/// <summary>
/// Plays the game's sounds by name. Short ones are rendered in the background at the start, music and ambience while they play. Unknown
/// names are silent, and so is everything without an audio device.
/// </summary>
public sealed class SoundPlayer : IDisposable
{
    readonly RandomGenerator random = new(Environment.TickCount);
    readonly Dictionary<string, SoundSource> sources = [];
    readonly Dictionary<string, long> lastPlayed = [];
    readonly ConcurrentDictionary<string, SoundClip> clips = [];
    readonly Task<SoundLibrary> library;
    readonly Lock gate = new();
    readonly Mixer? mixer;
    readonly AudioOutput? output;
    volatile bool disposed;

    /// <param name="folder">The folder of the text files that define the sounds, or an empty string for no sounds.</param>
    /// <param name="isAudible">False stays silent without opening an audio device.</param>
    public SoundPlayer(string folder, bool isAudible = true)
    {
        Ambience = new("ambience", Effects);
        MenuMusic = new("menu", Music);
        GameMusic = new("game", Music);
        if (isAudible)
        {
            mixer = new();
            output = AudioOutput.Open(SoundClip.SampleRate, mixer.Mix);
            if (output is null)
                mixer = null;
        }

        library = Task.Run(() => SoundLibrary.Load(folder));
        Ready = mixer is null ? Task.CompletedTask : Task.Run(RenderEffects);
    }

    public SoundGroup Effects { get; } = new("effects");

    /// <summary>Part of the effects, so that a player who turns down effects and music hears nothing.</summary>
    public SoundGroup Ambience { get; }

    public SoundGroup Music { get; } = new("music");

    public SoundGroup MenuMusic { get; }

    public SoundGroup GameMusic { get; }

    /// <summary>Completes when all short sounds can be played.</summary>
    public Task Ready { get; }

    public void Play(string? name) => Play(name, volume: 1, pan: 0);

    /// <param name="volume">Loudness from 0 (far away) to 1.</param>
    /// <param name="pan">-1 is left, 1 is right.</param>
    public void Play(string? name, float volume, float pan)
    {
        if (mixer is null || string.IsNullOrEmpty(name) || !clips.TryGetValue(name, out var clip))
            return;
        var script = library.Result.Sounds[name];
        float loudness, speed;
        lock (gate)
        {
            var now = Stopwatch.GetTimestamp();
            if (lastPlayed.TryGetValue(name, out var previous) && Stopwatch.GetElapsedTime(previous, now).TotalSeconds < script.MinInterval)
                return;
            lastPlayed[name] = now;
            loudness = MathF.Pow(10, -script.LoudnessVariation * random.Value() / 20);
            speed = MathF.Pow(2, script.PitchVariation * random.Range(-1f, 1f) / 12);
        }

        mixer.Start(new ClipPlayback(clip, speed), GetGroup(script), loudness * volume, pan: pan, softensInCrowd: script.IsFrequent);
    }

    public void Pause() => output?.Pause();

    public void Resume() => output?.Resume();

    public bool Has(string name) => library.Result.Sounds.ContainsKey(name);

    /// <summary>Music or ambience. A name always gives the same source.</summary>
    public SoundSource GetSource(string? name)
    {
        name ??= "";
        lock (gate)
        {
            if (sources.TryGetValue(name, out var source))
                return source;
            if (mixer is null || !library.Result.Sounds.TryGetValue(name, out var script))
                return sources[name] = new(mixer: null, Music, sound: null);
            return sources[name] = new(mixer, GetGroup(script), library.Result.Stream(script));
        }
    }

    public void Dispose()
    {
        disposed = true;
        output?.Dispose();
    }

    void RenderEffects()
    {
        var loaded = library.Result;
        foreach (var script in loaded.Sounds.Values.Where(script => !script.IsLoop))
        {
            if (disposed)
                return;
            if (loaded.Render(script) is { } clip)
                clips[script.Name] = clip;
        }
    }

    SoundGroup GetGroup(SoundScript script) => script.Group switch
    {
        "ambience" => Ambience,
        "music" => Music,
        "menu" => MenuMusic,
        "game" => GameMusic,
        _ => Effects,
    };
}
