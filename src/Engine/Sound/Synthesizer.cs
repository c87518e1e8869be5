/*
 * Computes the samples of a single note as one channel. Play fixes the length, lets AddTone add up
 * the tones of the instrument in the caller's buffer, then runs the filters and finally the
 * envelope over the sum. Most steps work in blocks: they compute pitch, cutoff or level once per
 * block and carry phase, filter memory or level on to the next, so the length has to be a multiple
 * of Block. Nothing is kept between calls except the buffer, which belongs to the caller.
 */
namespace Engine.Sound;

/// <summary>Sounds one note of an instrument.</summary>
static class Synthesizer
{
    /// <summary>Pitch, loudness and filters move once in so many frames; nobody hears the steps.</summary>
    const int Block = 32;

    /// <summary>"Nearly there" for everything that dies away: e to the power of this.</summary>
    const float Settled = 4;

    /// <param name="instrument">What sounds.</param>
    /// <param name="pitch">Semitones; 69 is the A of 440 hertz.</param>
    /// <param name="held">Seconds until the note is let go.</param>
    /// <param name="seed">Makes noise, and where the tones begin, differ from note to note.</param>
    /// <param name="into">Gets the samples; it grows as needed.</param>
    /// <returns>The number of samples.</returns>
    public static int Play(Instrument instrument, float pitch, float held, int seed, ref float[] into)
    {
        // Without sustain a note has faded to e^-8, about 0.0003, two decays after the attack, so
        // a longer hold would only compute silence.
        var sounding = instrument.Sustain > 0 ? held : Math.Min(held, instrument.Attack + instrument.Decay * 2);
        // Rounds down to whole blocks and adds one: 100 samples become 128, and 0 become 32. The
        // slices of Block samples below rely on it.
        var frames = (int)((sounding + instrument.Release) * Clip.Rate) / Block * Block + Block;
        if (into.Length < frames) into = new float[frames];
        var samples = into.AsSpan(0, frames);
        // The buffer may hold the previous note, and AddTone adds to what is there.
        samples.Clear();

        foreach (var tone in instrument.Tones)
            AddTone(instrument, tone, pitch, (uint)seed, samples);
        // 0 turns a filter off, which also keeps LowPassFrom from being a divisor of 0.
        if (instrument.LowPassFrom > 0) ApplyLowPass(instrument, samples);
        if (instrument.HighPass > 0) ApplyHighPass(instrument.HighPass, samples);
        // Comes last, so that the ringing of the filters fades out with the note.
        ApplyEnvelope(instrument, sounding, samples);
        return frames;
    }

    static void AddTone(Instrument instrument, Tone tone, float pitch, uint seed, Span<float> samples)
    {
        // The xorshift below would stay at 0 forever if it began there; the lowest bit rules that
        // out.
        var noise = seed | 1;
        var phase = 0f;
        // Extra fading per second. A Fading of 2 takes the tone down by a further e^-4 within one
        // decay; 1 or less adds none.
        var fading = (tone.Fading - 1) * Settled / Math.Max(0.001f, instrument.Decay);
        for (var start = 0; start < samples.Length; start += Block)
        {
            var time = start / (float)Clip.Rate;
            // 12 semitones double the frequency: pitch 81 gives 880 hertz, and a Multiple of 2
            // makes that 1760.
            var frequency = 440 * MathF.Pow(2, (pitch - 69 + Bend(instrument, time)) / 12) * tone.Multiple;
            var step = frequency / Clip.Rate;
            // The step is the part of a cycle per sample. From half a cycle on, the tone would
            // fold back to a wrong, lower pitch, so it pauses until a bend brings it down. Noise
            // has no pitch.
            if (step >= 0.5f && tone.Waveform != Waveform.Noise) continue;

            var loudness = tone.Loudness * (fading > 0 ? MathF.Exp(-fading * time) : 1);
            var part = samples.Slice(start, Block);
            switch (tone.Waveform)
            {
                case Waveform.Sine:
                    AddSine(part, phase, step, loudness);
                    // AddSine works on a copy of the phase, so it is moved on here by the whole
                    // block. Keeping the fraction preserves precision in long notes.
                    phase += step * Block;
                    phase -= MathF.Floor(phase);
                    break;
                case Waveform.Noise:
                    foreach (ref var sample in part)
                    {
                        // The signed reading of the 32 random bits gives values from about -1 to 1
                        // times the loudness.
                        noise ^= noise << 13;
                        noise ^= noise >> 17;
                        noise ^= noise << 5;
                        sample += (int)noise * (loudness / int.MaxValue);
                    }

                    break;
                default:
                    foreach (ref var sample in part)
                    {
                        sample += loudness * Shape(tone.Waveform, phase, step);
                        phase += step;
                        // One subtraction is enough, because the step is below 0.5 here.
                        if (phase >= 1) phase--;
                    }

                    break;
            }
        }
    }

    static float Bend(Instrument instrument, float time)
    {
        // In semitones, falling to e^-4 of its start within BendTime: a bend of 12 begins an
        // octave off and is then 0.22 semitones away.
        var bend = instrument.Bend == 0
            ? 0
            : instrument.Bend * MathF.Exp(-Settled * time / Math.Max(0.001f, instrument.BendTime));
        if (instrument.VibratoDepth == 0) return bend;
        // Players let a note stand first and then begin to move it.
        var depth = instrument.VibratoDepth * Math.Min(1, time * 3);
        // The vibrato reaches its full depth after a third of a second and swings by that many
        // semitones to both sides.
        return bend + depth * MathF.Sin(time * instrument.VibratoRate * MathF.Tau);
    }

    /// <summary>Turns a pointer instead of asking for a sine each time: most of the music is made of these.</summary>
    static void AddSine(Span<float> samples, float phase, float step, float loudness)
    {
        var (y, x) = MathF.SinCos(phase * MathF.Tau);
        // Turning the pointer by this angle leads to the next sample. Both coordinates are
        // assigned at once, as each needs the old value of the other. Starting afresh in each
        // block keeps rounding errors small.
        var (turnY, turnX) = MathF.SinCos(step * MathF.Tau);
        foreach (ref var sample in samples)
        {
            sample += y * loudness;
            (x, y) = (x * turnX - y * turnY, x * turnY + y * turnX);
        }
    }

    /// <summary>
    /// The triangle has no jump and needs no Corner. The saw drops at phase 0. The square rises at
    /// 0 and drops at 0.5, hence a second Corner, shifted by half a cycle and subtracted.
    /// </summary>
    static float Shape(Waveform waveform, float phase, float step) => waveform switch
    {
        Waveform.Triangle => 4 * MathF.Abs(phase - 0.5f) - 1,
        Waveform.Saw => 2 * phase - 1 - Corner(phase, step),
        _ => (phase < 0.5f ? 1 : -1) + Corner(phase, step) - Corner((phase + 0.5f) % 1, step),
    };

    /// <summary>Rounds the jump of a wave, which would otherwise whistle.</summary>
    static float Corner(float phase, float step)
    {
        // Within one sample after the jump the result goes from -1 to 0, within one sample before
        // it from 0 to 1. For the saw, both 1 - 1 before and -1 + 1 after the jump give 0, so the
        // two sides meet.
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

    static void ApplyLowPass(Instrument instrument, Span<float> samples)
    {
        float low = 0, band = 0;
        // From 2 without resonance to 0.1 at full resonance; staying above 0 lets the ringing die
        // away.
        var damping = 2 - 1.9f * Math.Clamp(instrument.Resonance, 0, 1);
        for (var start = 0; start < samples.Length; start += Block)
        {
            var time = start / (float)Clip.Rate;
            var way = 1 - MathF.Exp(-Settled * time / Math.Max(0.001f, instrument.LowPassTime));
            // Moves in equal musical intervals: halfway from 400 to 1600 is 800, not 1000. After
            // LowPassTime about 98% of the way is done.
            var frequency = instrument.LowPassFrom * MathF.Pow(instrument.LowPassTo / instrument.LowPassFrom, way);
            // The tangent grows without limit towards half the sample rate, so the cutoff stops at
            // 0.45 of the rate.
            var g = MathF.Tan(MathF.PI * Math.Clamp(frequency / Clip.Rate, 0.0005f, 0.45f));
            var factor = 1 / (1 + g * (g + damping));
            foreach (ref var sample in samples.Slice(start, Block))
            {
                // A state variable filter. low and band hold its memory of the previous sample, so
                // high has to be computed before they change, and low needs the new output.
                var high = (sample - low - (g + damping) * band) * factor;
                var middle = g * high + band;
                band = g * high + middle;
                sample = g * middle + low;
                low = g * middle + sample;
            }
        }
    }

    static void ApplyHighPass(float frequency, Span<float> samples)
    {
        // below follows the slow part of the signal, and subtracting it leaves the fast part. A
        // higher frequency makes it follow faster and removes more.
        var share = 1 - MathF.Exp(-MathF.Tau * frequency / Clip.Rate);
        var below = 0f;
        foreach (ref var sample in samples)
        {
            below += share * (sample - below);
            sample -= below;
        }
    }

    static void ApplyEnvelope(Instrument instrument, float held, Span<float> samples)
    {
        // Starts at 0 and moves in a straight line to the level at the end of each block, so that
        // even an attack of 0 rises over 32 samples without a click.
        var last = 0f;
        for (var start = 0; start < samples.Length; start += Block)
        {
            var next = Level(instrument, held, (start + Block) / (float)Clip.Rate);
            var grow = (next - last) / Block;
            foreach (ref var sample in samples.Slice(start, Block))
            {
                last += grow;
                sample *= last;
            }

            // Drops the rounding errors of the 32 additions.
            last = next;
        }
    }

    static float Level(Instrument instrument, float held, float time)
    {
        // An attack of 0 never gets to the division. Afterwards the level falls from 1 towards the
        // sustain: with 0.5 it is about 0.51 after one decay.
        var level = time < instrument.Attack
            ? time / instrument.Attack
            : instrument.Sustain + (1 - instrument.Sustain)
                * MathF.Exp(-Settled * (time - instrument.Attack) / Math.Max(0.001f, instrument.Decay));
        if (time > held)
        {
            // Scales the level reached so far, so a note let go during its attack fades from
            // there. Squared, it is a quarter halfway through. With a release of at least a
            // millisecond the last block ends at 0.
            var left = Math.Max(0, 1 - (time - held) / Math.Max(0.001f, instrument.Release));
            level *= left * left;
        }

        // The tremolo only lowers: a depth of 0.4 swings between 1 and 0.6, starting at 1.
        return instrument.TremoloDepth == 0
            ? level
            : level * (1 - instrument.TremoloDepth * (0.5f - 0.5f * MathF.Cos(time * instrument.TremoloRate * MathF.Tau)));
    }
}
