namespace Engine;

/// <summary>Reverb: many delayed, dull copies of a sound that get denser and fade out.</summary>
/// <param name="loudness">Relative to the sound.</param>
/// <param name="time">Seconds until it has faded out.</param>
sealed class Reverb(float loudness, float time)
{
    // Delays in frames, uneven so that the echoes rarely coincide. Those of the right side are a little longer.
    static readonly int[] echoDelays = [1557, 1617, 1491, 1422, 1277, 1356];
    static readonly int[] diffusionDelays = [556, 441, 341];
    const int RightSideDelay = 23;
    const float Damping = 0.35f;

    /// <summary>-60 decibels, at which an echo counts as faded out.</summary>
    const float Silence = 0.001f;

    readonly Side left = new(0, time);
    readonly Side right = new(RightSideDelay, time);

    /// <summary>Adds the reverb to the next frames.</summary>
    public void AddTo(Span<float> leftSide, Span<float> rightSide)
    {
        for (var i = 0; i < leftSide.Length; i++)
        {
            var dry = (leftSide[i] + rightSide[i]) * 0.5f;
            leftSide[i] += left.Next(dry) * loudness;
            rightSide[i] += right.Next(dry) * loudness;
        }
    }

    sealed class Side(int extraDelay, float time)
    {
        readonly EchoLine[] lines = [.. echoDelays.Select(length => new EchoLine(length + extraDelay, time))];
        readonly float[][] diffusionBuffers = [.. diffusionDelays.Select(length => new float[length + extraDelay])];
        readonly int[] positions = new int[diffusionDelays.Length];

        public float Next(float sample)
        {
            var sum = 0f;
            foreach (var line in lines)
                sum += line.Next(sample);
            sum *= 0.25f;
            for (var i = 0; i < diffusionBuffers.Length; i++)
            {
                ref var slot = ref diffusionBuffers[i][positions[i]];
                var delayed = slot;
                slot = sum + delayed * 0.5f;
                sum = delayed - sum;
                if (++positions[i] == diffusionBuffers[i].Length)
                    positions[i] = 0;
            }

            return sum;
        }
    }

    sealed class EchoLine(int length, float time)
    {
        readonly float[] buffer = new float[length];
        readonly float feedback = MathF.Pow(Silence, length / (time * SoundClip.SampleRate));
        int position;
        float damped;

        public float Next(float sample)
        {
            var delayed = buffer[position];
            damped = delayed + Damping * (damped - delayed);
            buffer[position] = sample + damped * feedback;
            if (++position == buffer.Length)
                position = 0;
            return delayed;
        }
    }
}
