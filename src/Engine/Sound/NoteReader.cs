/*
 * Turns the words of one line into notes in a single pass. A running step count gives each note
 * its start, and two bar starts mark the last finished bar for repeats. A note word is split into
 * a chord, whose names go through ParsePitch while its last character sets the loudness; a word
 * that fits nothing ends the whole read with a FormatException.
 */
namespace Engine;

/// <summary>Reads the notes of one line, such as "C5 - E5+G5 . | %".</summary>
static class NoteReader
{
    const float Accent = 1.5f;
    const float Soft = 0.55f;
    const int Unpitched = 60;

    /// <summary>The index of each letter is its distance from C in semitones.</summary>
    const string NoteLetters = "C D EF G A B";

    /// <param name="words">Steps, and | before every bar.</param>
    public static SoundScript.Line Read(string track, ReadOnlySpan<string> words)
    {
        var notes = new List<Note>();
        var step = 0;
        // Index from which "-" lengthens notes, so a whole chord is held. It equals notes.Count
        // when nothing is held, as after a rest or a repeat.
        var firstHeldNote = 0;
        int barStart = 0, previousBarStart = 0;
        foreach (var word in words)
        {
            switch (word)
            {
                case "|":
                    // A bar line with no steps since the last one is ignored, so a leading or
                    // doubled | keeps the bar to repeat.
                    if (step > barStart)
                        (previousBarStart, barStart) = (barStart, step);
                    break;
                case ".":
                    firstHeldNote = notes.Count;
                    step++;
                    break;
                case "-":
                    for (var i = firstHeldNote; i < notes.Count; i++)
                        notes[i] = notes[i] with { Length = notes[i].Length + 1 };
                    step++;
                    break;
                case "%":
                    var length = barStart - previousBarStart;
                    if (length == 0)
                        throw new FormatException("% repeats the previous bar, but there is none");
                    // FindAll returns a separate list, so notes can grow during the loop. In "C5 .
                    // | %" the note at step 0 is added again at step 2.
                    foreach (var note in notes.FindAll(note => note.Start >= previousBarStart && note.Start < barStart))
                        notes.Add(note with { Start = note.Start + length });
                    firstHeldNote = notes.Count;
                    step += length;
                    break;
                default:
                    firstHeldNote = notes.Count;
                    foreach (var name in word.TrimEnd('!', '?').Split('+'))
                        notes.Add(new(step, 1, ParsePitch(name), GetLoudness(word)));
                    step++;
                    break;
            }
        }

        return new(track, notes, step);
    }

    static float GetLoudness(string word) => word[^1] switch { '!' => Accent, '?' => Soft, _ => 1 };

    static int ParsePitch(string name)
    {
        if (name == "x")
            return Unpitched;
        var letter = name.Length > 0 ? NoteLetters.IndexOf(name[0]) : -1;
        var shift = name.Length > 1 ? name[1] switch { '#' => 1, 'b' => -1, _ => 0 } : 0;
        var octave = name.AsSpan(Math.Min(name.Length, shift == 0 ? 1 : 2));
        // C5 gives (5 + 1) * 12 + 0 = 72, and Bb3 gives 48 + 11 - 1 = 58. NoteLetters contains
        // spaces, so a space needs its own check.
        return letter >= 0 && name[0] != ' ' && octave is [>= '0' and <= '9']
            ? (octave[0] - '0' + 1) * 12 + letter + shift
            : throw new FormatException($"\"{name}\" is not a note such as C5, F#4, Bb3 or x");
    }
}
