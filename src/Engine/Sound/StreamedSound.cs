namespace Engine;

/// <summary>
/// Renders a <see cref="SoundScript"/> while it plays, so that a long piece takes no memory. The same script always gives the same samples.
/// </summary>
sealed class StreamedSound : ISampleProvider
{
    const double MaxSeconds = 600;
    const int Block = NoteRenderer.Block;

    readonly PlannedNote[] notes;
    readonly bool loops;
    readonly Reverb? reverb;
    readonly List<NoteRenderer> playingNotes = [];
    readonly Stack<NoteRenderer> freeNotes = [];
    readonly float[] left = new float[Block];
    readonly float[] right = new float[Block];
    int blockPosition = Block;
    int nextNote;

    /// <summary>
    /// Frames from the start of the piece to the next block. Negative if the next note already belongs to the next repetition.
    /// </summary>
    int blockStart;

    /// <param name="loops">False is silent after the end.</param>
    /// <exception cref="FormatException">An instrument doesn't exist, or the sound is longer than ten minutes.</exception>
    public StreamedSound(SoundScript script, IReadOnlyDictionary<string, Instrument> instruments, bool loops)
    {
        this.loops = loops;
        var parts = script.Order.Count == 0
            ? script.Parts
            : script.Order.ConvertAll(name => script.Parts.Find(part => part.Name == name)!);
        var seconds = parts.Sum(part => part.Steps) * script.Step;
        if (seconds > MaxSeconds)
            throw new FormatException($"it would last {seconds:0} seconds, but {MaxSeconds} are the maximum");
        Frames = Math.Max(1, (int)Math.Round(seconds * SoundClip.SampleRate));
        notes = [.. Plan(script, parts, instruments).OrderBy(note => note.Start)];
        if (script.ReverbLoudness > 0)
            reverb = new(script.ReverbLoudness, script.ReverbTime);
    }

    /// <summary>From the first step to the end of the last.</summary>
    public int Frames { get; }

    public int Read(Span<float> output)
    {
        for (var i = 0; i + 1 < output.Length; i += 2)
        {
            if (blockPosition == Block)
                RenderBlock();
            output[i] = left[blockPosition];
            output[i + 1] = right[blockPosition++];
        }

        return output.Length / 2;
    }

    static IEnumerable<PlannedNote> Plan(
        SoundScript script, List<SoundScript.Part> parts, IReadOnlyDictionary<string, Instrument> instruments)
    {
        var random = new RandomGenerator(seed: 1);
        var partStart = 0;
        foreach (var part in parts)
        {
            foreach (var line in part.Lines)
            {
                var track = script.Tracks.GetValueOrDefault(line.Track) ?? new(line.Track);
                if (!instruments.TryGetValue(track.Instrument, out var instrument))
                    throw new FormatException($"there is no instrument \"{track.Instrument}\"");

                // As loud in the middle as at the sides (constant power).
                var angle = (track.Pan + 1) * MathF.PI / 4;
                foreach (var note in line.Notes)
                {
                    var delay = script.TimingVariation * random.Value();
                    // In the middle the cosine and sine of the angle are 1/√2. The factor √2 makes them 1.
                    var loudness = note.Loudness * track.Loudness * script.Loudness * MathF.Sqrt(2);
                    // Human players aren't equally loud all the time either.
                    if (script.TimingVariation > 0)
                        loudness *= random.Range(0.85f, 1);
                    yield return new(
                        (int)(((partStart + note.Start) * script.Step + delay) * SoundClip.SampleRate),
                        instrument, note.Pitch + track.Transposition, (float)(note.Length * script.Step),
                        (uint)random.Range(0, int.MaxValue), loudness * MathF.Cos(angle), loudness * MathF.Sin(angle));
                }
            }

            partStart += part.Steps;
        }
    }

    void RenderBlock()
    {
        while (nextNote < notes.Length && notes[nextNote].Start < blockStart + Block)
        {
            if (!freeNotes.TryPop(out var note))
                note = new();
            note.Start(notes[nextNote++]);
            playingNotes.Add(note);
            if (nextNote < notes.Length || !loops)
                continue;
            nextNote = 0;
            blockStart -= Frames;
        }

        left.AsSpan().Clear();
        right.AsSpan().Clear();
        for (var i = playingNotes.Count - 1; i >= 0; i--)
        {
            if (playingNotes[i].AddTo(left, right))
                continue;
            freeNotes.Push(playingNotes[i]);
            playingNotes.RemoveAt(i);
        }

        reverb?.AddTo(left, right);
        blockStart += Block;
        blockPosition = 0;
    }
}
