/*
 * Renders a whole sound into stereo samples in memory. Render creates a renderer, whose
 * constructor measures the sound and reserves both channels; PlayParts then goes through parts and
 * lines, PlayLine has Synthesizer make one note at a time, and Mix adds it to the channels. The
 * room is added to the complete mix before Finish trims, scales and converts it. An instance
 * serves one rendering, because the channels, the note buffer and the random generator carry its
 * state.
 */
using Engine.Chance;

namespace Engine.Sound;

/// <summary>Plays what is written into samples. The same text always gives the same sound.</summary>
sealed class SoundRenderer
{
    const double LongestTime = 600;
    /// <summary>
    /// Seconds added after the last step of a sound that doesn't loop, so that notes can die away;
    /// Finish cuts off the silent end.
    /// </summary>
    const float TailTime = 4;
    /// <summary>
    /// As an amplitude, about -70 decibels.
    /// </summary>
    const float Silence = 0.0003f;

    readonly SoundScript script;
    readonly IReadOnlyDictionary<string, Instrument> instruments;
    /// <summary>
    /// The fixed seed makes renderings repeatable. An added call or another order of calls changes
    /// the notes that follow.
    /// </summary>
    readonly RandomGenerator random = new(1);
    readonly float[] left;
    readonly float[] right;
    /// <summary>
    /// Reused from note to note. Valid up to the count that Synthesizer.Play returns; rests of a
    /// longer note may lie behind it.
    /// </summary>
    float[] note = [];

    SoundRenderer(SoundScript script, IReadOnlyDictionary<string, Instrument> instruments)
    {
        this.script = script;
        this.instruments = instruments;
        var seconds = Parts().Sum(part => part.Steps) * script.Step;
        if (seconds > LongestTime)
            throw new FormatException($"it would last {seconds:0} seconds");
        var frames = (int)Math.Round(seconds * Clip.Rate);
        if (!script.IsLoop) frames += (int)(TailTime * Clip.Rate);
        // At least one frame, as Mix divides by the length.
        left = new float[Math.Max(1, frames)];
        right = new float[left.Length];
    }

    /// <exception cref="FormatException">The sound asks for an instrument that does not exist, or would never end.</exception>
    public static Clip Render(SoundScript script, IReadOnlyDictionary<string, Instrument> instruments)
    {
        var renderer = new SoundRenderer(script, instruments);
        renderer.PlayParts();
        if (script.RoomLoudness > 0)
            Room.Add(renderer.left, renderer.right, script.RoomLoudness, script.RoomTime, script.IsLoop);
        return renderer.Finish();
    }

    /// <summary>
    /// The order may name a part repeatedly. SoundReader.CheckSound refuses unknown names, so Find
    /// has a result.
    /// </summary>
    IEnumerable<SoundScript.Part> Parts() =>
        script.Order.Count == 0
            ? script.Parts
            : script.Order.Select(name => script.Parts.Find(part => part.Name == name)!);

    void PlayParts()
    {
        var start = 0;
        foreach (var part in Parts())
        {
            foreach (var line in part.Lines) PlayLine(line, start);
            start += part.Steps;
        }
    }

    void PlayLine(SoundScript.Line line, int partStart)
    {
        var player = script.Players.GetValueOrDefault(line.Player) ?? new(line.Player);
        if (!instruments.TryGetValue(player.Instrument, out var instrument))
            throw new FormatException($"there is no instrument \"{player.Instrument}\"");

        // The same power in the middle as at the sides.
        var angle = (player.Pan + 1) * MathF.PI / 4;
        // Pan -1 gives 1.41 and 0, pan 0 gives 1 and 1, pan 1 gives 0 and 1.41.
        var (toLeft, toRight) = (MathF.Cos(angle) * MathF.Sqrt(2), MathF.Sin(angle) * MathF.Sqrt(2));
        foreach (var next in line.Notes)
        {
            var late = script.Looseness * random.Value();
            // Counted from the start of the sound, so that rounding doesn't add up over the notes.
            var start = (int)(((partStart + next.Start) * script.Step + late) * Clip.Rate);
            var held = (float)(next.Length * script.Step);
            var frames = Synthesizer.Play(
                instrument, next.Pitch + player.Transposition, held, random.Range(0, int.MaxValue), ref note);
            var loudness = next.Loudness * player.Loudness * script.Loudness;
            if (script.Looseness > 0) loudness *= random.Range(0.85f, 1);
            Mix(frames, start, loudness * toLeft, loudness * toRight);
        }
    }

    void Mix(int frames, int start, float toLeft, float toRight)
    {
        // Negative if the note starts behind the end, and then nothing is mixed. In a loop of 1000
        // frames, 30 frames from 990 on fill 990 to 999 and then 0 to 19.
        if (!script.IsLoop) frames = Math.Min(frames, left.Length - start);
        for (var i = 0; i < frames; i++)
        {
            // What sounds on at the end of a loop sounds on at its beginning.
            var at = (start + i) % left.Length;
            left[at] += note[i] * toLeft;
            right[at] += note[i] * toRight;
        }
    }

    Clip Finish()
    {
        var frames = left.Length;
        if (!script.IsLoop)
            while (frames > 1 && Math.Abs(left[frames - 1]) < Silence && Math.Abs(right[frames - 1]) < Silence) frames--;

        var peak = 0f;
        for (var i = 0; i < frames; i++) peak = Math.Max(peak, Math.Max(Math.Abs(left[i]), Math.Abs(right[i])));
        // Lowers what is too loud but raises nothing: a peak of 2 is halved to full scale, a peak
        // of 0.5 stays at half.
        var scale = short.MaxValue / Math.Max(1, peak);
        var samples = new short[frames * 2];
        for (var i = 0; i < frames; i++)
        {
            samples[i * 2] = (short)(left[i] * scale);
            samples[i * 2 + 1] = (short)(right[i] * scale);
        }

        return new(samples);
    }
}
