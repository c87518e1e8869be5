namespace Engine;

/// <summary>Reads the notes of one line, such as "C5 - E5+G5 . | %".</summary>
static class NoteReader
{
    const float Accent = 1.5f;
    const float Soft = 0.55f;
    const int Unpitched = 60;

    /// <param name="words">Steps, and | before every bar.</param>
    public static SoundScript.Line Read(string player, ReadOnlySpan<string> words)
    {
        var notes = new List<Note>();
        var step = 0;
        var heldFrom = 0;
        int barStart = 0, lastBarStart = 0;
        foreach (var word in words)
        {
            switch (word)
            {
                case "|":
                    (lastBarStart, barStart) = step == barStart ? (lastBarStart, barStart) : (barStart, step);
                    break;
                case ".":
                    heldFrom = notes.Count;
                    step++;
                    break;
                case "-":
                    for (var i = heldFrom; i < notes.Count; i++)
                        notes[i] = notes[i] with { Length = notes[i].Length + 1 };
                    step++;
                    break;
                case "%":
                    var length = barStart - lastBarStart;
                    if (length == 0)
                        throw new FormatException("there is no bar before % to repeat");
                    foreach (var note in notes.FindAll(note => note.Start >= lastBarStart && note.Start < barStart))
                        notes.Add(note with { Start = note.Start + length });
                    heldFrom = notes.Count;
                    step += length;
                    break;
                default:
                    heldFrom = notes.Count;
                    foreach (var name in word.TrimEnd('!', '?').Split('+'))
                        notes.Add(new(step, 1, Pitch(name), LoudnessOf(word)));
                    step++;
                    break;
            }
        }

        return new(player, notes, step);
    }

    static float LoudnessOf(string word) => word[^1] switch { '!' => Accent, '?' => Soft, _ => 1 };

    static int Pitch(string name)
    {
        if (name == "x")
            return Unpitched;
        var letter = name.Length > 0 ? "C D EF G A B".IndexOf(name[0]) : -1;
        var shift = name.Length > 1 ? name[1] switch { '#' => 1, 'b' => -1, _ => 0 } : 0;
        var octave = name.AsSpan(Math.Min(name.Length, shift == 0 ? 1 : 2));
        return letter >= 0 && name[0] != ' ' && octave is [>= '0' and <= '9']
            ? (octave[0] - '0' + 1) * 12 + letter + shift
            : throw new FormatException($"\"{name}\" is no note");
    }
}
