/*
 * Turns the lines of a text file into instruments and sounds and puts them into the shared
 * SoundLibrary. Read takes the lines in order; a line that begins with instrument or sound opens a
 * new item, and the lines after it fill that item through ReadInstrument or ReadSound until the
 * next opening line. The item is in the library from its opening line on, so a fault found later
 * has to take it out again, which LeaveOut does. Faults in a line travel as FormatException up to
 * Read, while CheckSound looks for those that show only when the sound is complete.
 */
using System.Globalization;

namespace Engine;

/// <summary>
/// Reads instruments and sounds from text; content/sounds/README.md explains the format. One with an error is logged once and left out.
/// </summary>
sealed class SoundReader(SoundLibrary library, string fileName)
{
    /// <summary>
    /// The names that SoundPlayer.GetGroup knows. It plays a sound of an unknown group as an
    /// effect, so a misspelt name has to be caught here, and a new group belongs in both places.
    /// </summary>
    static readonly string[] groups = ["effects", "ambience", "music", "menu", "game"];

    /// <summary>
    /// The upper limit of a single time in ParseTime, not of the length of a sound.
    /// </summary>
    const float MaxSeconds = 60;

    /// <summary>
    /// At most one of these two is set: the item that the next lines fill. Both are null before the
    /// first opening line and after a fault. ReadLine then passes over the lines up to the next
    /// opening line, so a faulty item is logged once.
    /// </summary>
    Instrument? instrument;
    SoundScript? sound;

    public void Read(string text)
    {
        var number = 0;
        foreach (var line in text.Split('\n'))
        {
            number++;
            var words = SplitWords(line);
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

        // The last sound has no opening line after it that would start the check.
        CheckSound();
    }

    void ReadLine(string[] words)
    {
        switch (words[0])
        {
            case "instrument":
                // Has to run before the fields change, since it judges the sound that ends here.
                CheckSound();
                (sound, instrument) = (null, new Instrument());
                library.Instruments[GetWord(words, 1)] = instrument;
                break;
            case "sound":
                CheckSound();
                // Without a name this one is left out, not the previous instrument or sound.
                (instrument, sound) = (null, null);
                sound = new SoundScript(GetWord(words, 1));
                // A later sound of the same name replaces the earlier one, also across files, as
                // they share the library.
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
                if (!Enum.TryParse<Waveform>(GetWord(words, 1), ignoreCase: true, out var waveform))
                    throw new FormatException($"there is no waveform \"{words[1]}\"");
                instrument.Tones.Add(new(
                    waveform,
                    FrequencyFactor: ParseNumber(words, 2, defaultValue: 1),
                    Loudness: ToLinear(ParseNumber(words, 3, defaultValue: 0)),
                    DecayFactor: ParseNumber(words, 4, defaultValue: 1)));
                break;
            case "envelope":
                instrument.Attack = ParseTime(words, 1);
                instrument.Decay = ParseTime(words, 2);
                instrument.Sustain = ParseNumber(words, 3);
                instrument.Release = ParseTime(words, 4);
                break;
            case "bend":
                instrument.Bend = ParseNumber(words, 1);
                instrument.BendTime = ParseNumber(words, 2);
                break;
            case "vibrato":
                instrument.VibratoDepth = ParseNumber(words, 1);
                instrument.VibratoRate = ParseNumber(words, 2);
                break;
            case "tremolo":
                instrument.TremoloDepth = ParseNumber(words, 1);
                instrument.TremoloRate = ParseNumber(words, 2);
                break;
            case "lowpass":
                instrument.LowPassFrom = ParseNumber(words, 1);
                // Falls back on the value read just before, so "lowpass 800" keeps the filter at
                // 800.
                instrument.LowPassTo = ParseNumber(words, 2, defaultValue: instrument.LowPassFrom);
                instrument.LowPassTime = ParseNumber(words, 3, defaultValue: 0.1f);
                instrument.Resonance = ParseNumber(words, 4, defaultValue: 0);
                break;
            case "highpass":
                instrument.HighPass = ParseNumber(words, 1);
                break;
            default:
                throw new FormatException($"an instrument has no \"{words[0]}\"");
        }
    }

    static void ReadSound(SoundScript sound, string[] words)
    {
        // A line of notes. It is recognised by its second word before the commands are looked at,
        // so a track may bear the name of a command. The span for NoteReader still begins with the
        // bar.
        if (words is [_, "|", ..])
        {
            // Notes may come without a part line before them; they go into a part made here.
            if (sound.Parts.Count == 0)
                sound.Parts.Add(new(""));
            sound.Parts[^1].Lines.Add(NoteReader.Read(words[0], words.AsSpan(1)));
            return;
        }

        switch (words[0])
        {
            case "group":
                sound.Group = GetWord(words, 1);
                if (!groups.Contains(sound.Group))
                    throw new FormatException($"there is no group \"{sound.Group}\"");
                break;
            case "volume":
                sound.Loudness = ToLinear(ParseNumber(words, 1));
                break;
            case "vary":
                sound.PitchVariation = ParseNumber(words, 1);
                sound.LoudnessVariation = ParseNumber(words, 2, defaultValue: 0);
                break;
            case "pause":
                sound.MinInterval = ParseTime(words, 1);
                break;
            case "loop":
                sound.IsLoop = true;
                break;
            case "step":
                sound.Step = ParsePositive(words, 1);
                break;
            case "tempo":
                // Beats per minute times steps per beat: "tempo 120 4" gives 60 / 480 = 0.125
                // seconds per step.
                sound.Step = 60 / (ParsePositive(words, 1) * ParsePositive(words, 2));
                break;
            case "loose":
                sound.TimingVariation = ParseTime(words, 1);
                break;
            case "room":
                sound.ReverbLoudness = ToLinear(ParseNumber(words, 1));
                sound.ReverbTime = words.Length > 2 ? ParseTime(words, 2) : 1;
                break;
            case "player":
                // Whether the instrument exists isn't checked here, as it may come from a file
                // read later; StreamedSound.Plan throws if it is missing. A track without a player
                // line plays the instrument of its own name.
                sound.Tracks[GetWord(words, 1)] = ReadTrack(words);
                break;
            case "part":
                sound.Parts.Add(new(GetWord(words, 1)));
                break;
            case "order":
                // Several order lines add up. CheckSound compares the names with the parts at the
                // end, so an order may stand above its parts.
                sound.Order.AddRange(words.AsSpan(1));
                break;
            default:
                throw new FormatException($"a sound has no \"{words[0]}\"");
        }
    }

    static SoundScript.Track ReadTrack(string[] words)
    {
        var track = new SoundScript.Track(GetWord(words, 2));
        // Words 0 to 2 are the command, the name and the instrument; pairs of option and value
        // follow. An option without a value fails in GetWord, and of a repeated option the last
        // counts. Transposing drops decimals: 2.7 becomes 2.
        for (var i = 3; i < words.Length; i += 2)
        {
            track = words[i] switch
            {
                "volume" => track with { Loudness = ToLinear(ParseNumber(words, i + 1)) },
                "pan" => track with { Pan = Math.Clamp(ParseNumber(words, i + 1), -1, 1) },
                "transpose" => track with { Transposition = (int)ParseNumber(words, i + 1) },
                _ => throw new FormatException($"a player has no \"{words[i]}\""),
            };
        }

        return track;
    }

    /// <summary>
    /// Logs and leaves out the current sound if it has a fault. In a loop that includes lines of different lengths, because a missing step is
    /// hard to find by ear.
    /// </summary>
    void CheckSound()
    {
        if (sound is null)
            return;
        string? fault = null;
        // part.Steps is the longest line, so a line that differs is shorter: of lines with 16 and
        // 15 steps the one with 15 is reported. The first fault found is the one that is logged.
        foreach (var part in sound.Parts)
            if (sound.IsLoop && part.Lines.Find(line => line.Steps != part.Steps) is { } line)
                fault ??= $"in part \"{part.Name}\" {line.Track} has {line.Steps} steps, another line {part.Steps}";
        // StreamedSound looks up the parts by these names and relies on finding them.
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
        // Looks for the entry by its instrument, because the reader doesn't keep the name. A
        // Dictionary allows removal while it is enumerated, but not adding.
        foreach (var (name, candidate) in library.Instruments)
            if (candidate == instrument)
                library.Instruments.Remove(name);
        (instrument, sound) = (null, null);
    }

    static string[] SplitWords(string line)
    {
        // A null separator splits at any white space, which also drops the carriage return of
        // Windows line ends. A comment begins at a word that starts with #, so the one inside a
        // word like c#4 stays.
        var words = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        var comment = Array.FindIndex(words, word => word.StartsWith('#'));
        return comment < 0 ? words : words[..comment];
    }

    static string GetWord(string[] words, int index) =>
        index < words.Length ? words[index] : throw new FormatException($"\"{words[0]}\" needs more words");

    /// <summary>
    /// The default replaces a missing word; a word that is there but isn't a number is still an
    /// error.
    /// </summary>
    static float ParseNumber(string[] words, int index, float defaultValue) =>
        index < words.Length ? ParseNumber(words, index) : defaultValue;

    /// <summary>
    /// The invariant culture reads 0.5 alike on computers that use a decimal comma. Too large a
    /// number, such as 1e99, parses as infinity and is refused by the finite test.
    /// </summary>
    static float ParseNumber(string[] words, int index) =>
        float.TryParse(GetWord(words, index), NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            && float.IsFinite(number)
            ? number
            : throw new FormatException($"\"{words[index]}\" is not a number");

    static float ParseTime(string[] words, int index) =>
        ParseNumber(words, index) is >= 0 and <= MaxSeconds and var time
            ? time
            : throw new FormatException($"\"{words[0]}\" needs times from 0 to {MaxSeconds} seconds");

    static float ParsePositive(string[] words, int index) =>
        ParseNumber(words, index) is > 0 and var number
            ? number
            : throw new FormatException($"\"{words[0]}\" needs numbers above 0");

    /// <summary>
    /// 20 decibels are a factor of 10 in amplitude: 0 gives 1, -20 gives 0.1 and 6 gives about 2.
    /// </summary>
    static float ToLinear(float decibels) => MathF.Pow(10, decibels / 20);
}
