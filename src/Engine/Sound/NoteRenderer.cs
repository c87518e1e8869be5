namespace Engine;

/// <summary>Renders one note of an instrument, and can then be reused for another.</summary>
sealed class NoteRenderer
{
    /// <summary>Frames between two updates of pitch, loudness and filters. The steps are inaudible.</summary>
    public const int Block = 32;

    /// <summary>An exponential decay counts as finished after this many time constants.</summary>
    const float SettledTimeConstants = 4;

    PlannedNote note;
    float[] phases = [];

    /// <summary>State of a xorshift generator, which must not be 0.</summary>
    uint noise;

    /// <summary>Seconds from the start of the note.</summary>
    float heldSeconds, time, end;

    float level;

    /// <summary>State of the low-pass filter.</summary>
    float low, band;

    /// <summary>State of the high-pass filter: the part that it removes.</summary>
    float lowFrequencies;

    public void Start(PlannedNote nextNote)
    {
        note = nextNote;
        var instrument = nextNote.Instrument;
        if (phases.Length < instrument.Tones.Count)
            phases = new float[instrument.Tones.Count];
        phases.AsSpan().Clear();
        noise = nextNote.Seed | 1;
        // Without a sustain level nothing can be heard after twice the decay, so the note needn't be rendered any longer.
        heldSeconds = instrument.Sustain > 0 ? nextNote.HeldSeconds : Math.Min(nextNote.HeldSeconds, instrument.Attack + instrument.Decay * 2);
        end = heldSeconds + instrument.Release;
        time = level = low = band = lowFrequencies = 0;
    }

    /// <summary>Adds the next <see cref="Block"/> frames.</summary>
    /// <returns>False when the note has ended.</returns>
    public bool AddTo(Span<float> left, Span<float> right)
    {
        var instrument = note.Instrument;
        Span<float> samples = stackalloc float[Block];
        samples.Clear();
        for (var i = 0; i < instrument.Tones.Count; i++)
            AddTone(instrument.Tones[i], ref phases[i], samples);
        if (instrument.LowPassFrom > 0)
            ApplyLowPass(samples);
        if (instrument.HighPass > 0)
            ApplyHighPass(samples);

        time += Block / (float)SoundClip.SampleRate;
        var nextLevel = GetLevel();
        var levelStep = (nextLevel - level) / Block;
        for (var i = 0; i < Block; i++)
        {
            level += levelStep;
            left[i] += samples[i] * level * note.LeftLoudness;
            right[i] += samples[i] * level * note.RightLoudness;
        }

        level = nextLevel;
        return time < end;
    }

    void AddTone(Tone tone, ref float phase, Span<float> samples)
    {
        var instrument = note.Instrument;
        var frequency = 440 * MathF.Pow(2, (note.Pitch - 69 + GetBend()) / 12) * tone.FrequencyFactor;
        var step = frequency / SoundClip.SampleRate;
        // Tones above half the sample rate can't be represented.
        if (step >= 0.5f && tone.Waveform != Waveform.Noise)
            return;

        var extraDecay = (tone.DecayFactor - 1) * SettledTimeConstants / Math.Max(0.001f, instrument.Decay);
        var loudness = tone.Loudness * (extraDecay > 0 ? MathF.Exp(-extraDecay * time) : 1);
        switch (tone.Waveform)
        {
            case Waveform.Sine:
                AddSine(samples, phase, step, loudness);
                phase += step * Block;
                phase -= MathF.Floor(phase);
                break;
            case Waveform.Noise:
                foreach (ref var sample in samples)
                {
                    noise ^= noise << 13;
                    noise ^= noise >> 17;
                    noise ^= noise << 5;
                    sample += (int)noise * (loudness / int.MaxValue);
                }

                break;
            default:
                foreach (ref var sample in samples)
                {
                    sample += loudness * Shape(tone.Waveform, phase, step);
                    phase += step;
                    if (phase >= 1)
                        phase--;
                }

                break;
        }
    }

    float GetBend()
    {
        var instrument = note.Instrument;
        var bend = instrument.Bend == 0
            ? 0
            : instrument.Bend * MathF.Exp(-SettledTimeConstants * time / Math.Max(0.001f, instrument.BendTime));
        if (instrument.VibratoDepth == 0)
            return bend;
        // The vibrato sets in gradually, as with human players.
        var depth = instrument.VibratoDepth * Math.Min(1, time * 3);
        return bend + depth * MathF.Sin(time * instrument.VibratoRate * MathF.Tau);
    }

    /// <summary>Rotates a vector instead of calculating a sine for each sample, because most of the music is made of sines.</summary>
    static void AddSine(Span<float> samples, float phase, float step, float loudness)
    {
        var (y, x) = MathF.SinCos(phase * MathF.Tau);
        var (stepY, stepX) = MathF.SinCos(step * MathF.Tau);
        foreach (ref var sample in samples)
        {
            sample += y * loudness;
            (x, y) = (x * stepX - y * stepY, x * stepY + y * stepX);
        }
    }

    static float Shape(Waveform waveform, float phase, float step) => waveform switch
    {
        Waveform.Triangle => 4 * MathF.Abs(phase - 0.5f) - 1,
        Waveform.Saw => 2 * phase - 1 - SmoothJump(phase, step),
        _ => (phase < 0.5f ? 1 : -1) + SmoothJump(phase, step) - SmoothJump((phase + 0.5f) % 1, step),
    };

    /// <summary>Smooths the jump of a wave to avoid aliasing (PolyBLEP).</summary>
    static float SmoothJump(float phase, float step)
    {
        if (phase < step)
        {
            var t = phase / step;
            return t + t - t * t - 1;
        }

        if (phase > 1 - step)
        {
            var t = (phase - 1) / step;
            return t * t + t + t + 1;
        }

        return 0;
    }

    /// <summary>A state variable filter, because its cutoff can move while the note sounds.</summary>
    void ApplyLowPass(Span<float> samples)
    {
        var instrument = note.Instrument;
        var damping = 2 - 1.9f * Math.Clamp(instrument.Resonance, 0, 1);
        var progress = 1 - MathF.Exp(-SettledTimeConstants * time / Math.Max(0.001f, instrument.LowPassTime));
        var frequency = instrument.LowPassFrom * MathF.Pow(instrument.LowPassTo / instrument.LowPassFrom, progress);
        // The limit is below half the sample rate, where the tangent is infinite.
        var g = MathF.Tan(MathF.PI * Math.Clamp(frequency / SoundClip.SampleRate, 0.0005f, 0.45f));
        var factor = 1 / (1 + g * (g + damping));
        foreach (ref var sample in samples)
        {
            var high = (sample - low - (g + damping) * band) * factor;
            var middle = g * high + band;
            band = g * high + middle;
            sample = g * middle + low;
            low = g * middle + sample;
        }
    }

    void ApplyHighPass(Span<float> samples)
    {
        var factor = 1 - MathF.Exp(-MathF.Tau * note.Instrument.HighPass / SoundClip.SampleRate);
        foreach (ref var sample in samples)
        {
            lowFrequencies += factor * (sample - lowFrequencies);
            sample -= lowFrequencies;
        }
    }

    float GetLevel()
    {
        var instrument = note.Instrument;
        var current = time < instrument.Attack
            ? time / instrument.Attack
            : instrument.Sustain + (1 - instrument.Sustain)
                * MathF.Exp(-SettledTimeConstants * (time - instrument.Attack) / Math.Max(0.001f, instrument.Decay));
        if (time > heldSeconds)
        {
            var remaining = Math.Max(0, 1 - (time - heldSeconds) / Math.Max(0.001f, instrument.Release));
            current *= remaining * remaining;
        }

        return instrument.TremoloDepth == 0
            ? current
            : current * (1 - instrument.TremoloDepth * (0.5f - 0.5f * MathF.Cos(time * instrument.TremoloRate * MathF.Tau)));
    }
}
