using System.Globalization;

namespace Engine;

/// <summary>
/// Reads instruments and sounds from text; content/sounds/README.md explains the format. One with an error is logged once and left out.
/// </summary>
sealed class SoundReader(SoundLibrary library, string fileName)
{
    static readonly string[] groups = ["effects", "ambience", "music", "menu", "game"];

    const float LongestTime = 60;

    Instrument? instrument;
    SoundScript? sound;

    public void Read(string text)
    {
        var number = 0;
        foreach (var line in text.Split('\n'))
        {
            number++;
            var words = Words(line);
            if (words.Length == 0)
                continue;
            try
            {
                ReadLine(words);
            }
            catch (FormatException exception)
            {
                Log.Error($"{fileName}, line {number}: {exception.Message}");
                LeaveOut();
            }
        }

        CheckSound();
    }

    void ReadLine(string[] words)
    {
        switch (words[0])
        {
            case "instrument":
                CheckSound();
                (sound, instrument) = (null, new Instrument());
                library.Instruments[Word(words, 1)] = instrument;
                break;
            case "sound":
                CheckSound();
                (instrument, sound) = (null, new SoundScript(Word(words, 1)));
                library.Sounds[sound.Name] = sound;
                break;
            default:
                if (instrument is not null)
                    ReadInstrument(instrument, words);
                else if (sound is not null)
                    ReadSound(sound, words);
                break;
        }
    }

    static void ReadInstrument(Instrument instrument, string[] words)
    {
        switch (words[0])
        {
            case "tone":
                if (!Enum.TryParse<Waveform>(Word(words, 1), ignoreCase: true, out var waveform))
                    throw new FormatException($"there is no waveform \"{words[1]}\"");
                instrument.Tones.Add(
                    new(waveform, Number(words, 2, 1), Loudness(Number(words, 3, 0)), Number(words, 4, 1)));
                break;
            case "envelope":
                instrument.Attack = Time(words, 1);
                instrument.Decay = Time(words, 2);
                instrument.Sustain = Number(words, 3);
                instrument.Release = Time(words, 4);
                break;
            case "bend":
                instrument.Bend = Number(words, 1);
                instrument.BendTime = Number(words, 2);
                break;
            case "vibrato":
                instrument.VibratoDepth = Number(words, 1);
                instrument.VibratoRate = Number(words, 2);
                break;
            case "tremolo":
                instrument.TremoloDepth = Number(words, 1);
                instrument.TremoloRate = Number(words, 2);
                break;
            case "lowpass":
                instrument.LowPassFrom = Number(words, 1);
                instrument.LowPassTo = Number(words, 2, instrument.LowPassFrom);
                instrument.LowPassTime = Number(words, 3, 0.1f);
                instrument.Resonance = Number(words, 4, 0);
                break;
            case "highpass":
                instrument.HighPass = Number(words, 1);
                break;
            default:
                throw new FormatException($"an instrument has no \"{words[0]}\"");
        }
    }

    static void ReadSound(SoundScript sound, string[] words)
    {
        if (words is [_, "|", ..])
        {
            if (sound.Parts.Count == 0)
                sound.Parts.Add(new(""));
            sound.Parts[^1].Lines.Add(NoteReader.Read(words[0], words.AsSpan(1)));
            return;
        }

        switch (words[0])
        {
            case "group":
                sound.Group = Word(words, 1);
                if (!groups.Contains(sound.Group))
                    throw new FormatException($"there is no group \"{sound.Group}\"");
                break;
            case "volume":
                sound.Loudness = Loudness(Number(words, 1));
                break;
            case "vary":
                sound.PitchVariation = Number(words, 1);
                sound.LoudnessVariation = Number(words, 2, 0);
                break;
            case "pause":
                sound.MinInterval = Time(words, 1);
                break;
            case "loop":
                sound.IsLoop = true;
                break;
            case "step":
                sound.Step = Positive(words, 1);
                break;
            case "tempo":
                sound.Step = 60 / (Positive(words, 1) * Positive(words, 2));
                break;
            case "loose":
                sound.TimingVariation = Time(words, 1);
                break;
            case "room":
                sound.ReverbLoudness = Loudness(Number(words, 1));
                sound.ReverbTime = words.Length > 2 ? Time(words, 2) : 1;
                break;
            case "player":
                sound.Tracks[Word(words, 1)] = ReadPlayer(words);
                break;
            case "part":
                sound.Parts.Add(new(Word(words, 1)));
                break;
            case "order":
                sound.Order.AddRange(words.AsSpan(1));
                break;
            default:
                throw new FormatException($"a sound has no \"{words[0]}\"");
        }
    }

    static SoundScript.Track ReadPlayer(string[] words)
    {
        var track = new SoundScript.Track(Word(words, 2));
        for (var i = 3; i < words.Length; i += 2)
        {
            track = words[i] switch
            {
                "volume" => track with { Loudness = Loudness(Number(words, i + 1)) },
                "pan" => track with { Pan = Math.Clamp(Number(words, i + 1), -1, 1) },
                "transpose" => track with { Transposition = (int)Number(words, i + 1) },
                _ => throw new FormatException($"a player has no \"{words[i]}\""),
            };
        }

        return track;
    }

    /// <summary>A line with a wrong number of steps shifts everything after it, which is easier to find in the log than by ear.</summary>
    void CheckSound()
    {
        if (sound is null)
            return;
        string? fault = null;
        foreach (var part in sound.Parts)
            if (sound.IsLoop && part.Lines.Find(line => line.Steps != part.Steps) is { } line)
                fault ??= $"in part \"{part.Name}\" {line.Track} has {line.Steps} steps, another line {part.Steps}";
        foreach (var name in sound.Order)
            if (!sound.Parts.Exists(part => part.Name == name))
                fault ??= $"there is no part \"{name}\"";
        if (sound.Parts.Count == 0)
            fault ??= "there are no notes";
        if (fault is null)
            return;
        Log.Error($"{fileName}, sound {sound.Name}: {fault}");
        LeaveOut();
    }

    void LeaveOut()
    {
        if (sound is not null)
            library.Sounds.Remove(sound.Name);
        foreach (var (name, known) in library.Instruments)
            if (known == instrument)
                library.Instruments.Remove(name);
        (instrument, sound) = (null, null);
    }

    static string[] Words(string line)
    {
        var words = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        var comment = Array.FindIndex(words, word => word.StartsWith('#'));
        return comment < 0 ? words : words[..comment];
    }

    static string Word(string[] words, int index) =>
        index < words.Length ? words[index] : throw new FormatException($"\"{words[0]}\" needs more words");

    static float Number(string[] words, int index, float missing) =>
        index < words.Length ? Number(words, index) : missing;

    static float Number(string[] words, int index) =>
        float.TryParse(Word(words, index), NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            && float.IsFinite(number)
            ? number
            : throw new FormatException($"\"{words[index]}\" is no number");

    static float Time(string[] words, int index) =>
        Number(words, index) is >= 0 and <= LongestTime and var time
            ? time
            : throw new FormatException($"\"{words[0]}\" needs times from 0 to {LongestTime} seconds");

    static float Positive(string[] words, int index) =>
        Number(words, index) is > 0 and var number
            ? number
            : throw new FormatException($"\"{words[0]}\" needs numbers above 0");

    static float Loudness(float decibels) => MathF.Pow(10, decibels / 20);
}
