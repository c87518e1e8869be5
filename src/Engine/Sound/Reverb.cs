namespace Engine;

/// <summary>Reverb: many delayed, dull copies of a sound that get denser and fade out.</summary>
/// <param name="loudness">Relative to the sound.</param>
/// <param name="time">Seconds until it has faded out.</param>
sealed class Reverb(float loudness, float time)
{
    // Delays in frames, uneven so that the echoes rarely coincide. Those of the right side are a little longer.
    static readonly int[] echoes = [1557, 1617, 1491, 1422, 1277, 1356];
    static readonly int[] blurs = [556, 441, 341];
    const int Wider = 23;
    const float Dullness = 0.35f;

    readonly Side left = new(0, time);
    readonly Side right = new(Wider, time);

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

    sealed class Side(int longer, float time)
    {
        readonly EchoLine[] lines = [.. echoes.Select(length => new EchoLine(length + longer, time))];
        readonly float[][] smear = [.. blurs.Select(length => new float[length + longer])];
        readonly int[] places = new int[blurs.Length];

        public float Next(float sample)
        {
            var sum = 0f;
            foreach (var line in lines)
                sum += line.Next(sample);
            sum *= 0.25f;
            for (var i = 0; i < smear.Length; i++)
            {
                ref var kept = ref smear[i][places[i]];
                var late = kept;
                kept = sum + late * 0.5f;
                sum = late - sum;
                if (++places[i] == smear[i].Length)
                    places[i] = 0;
            }

            return sum;
        }
    }

    sealed class EchoLine(int length, float time)
    {
        readonly float[] kept = new float[length];
        readonly float feedback = MathF.Pow(0.001f, length / (time * SoundClip.SampleRate));
        int place;
        float dull;

        public float Next(float sample)
        {
            var late = kept[place];
            dull = late + Dullness * (dull - late);
            kept[place] = sample + dull * feedback;
            if (++place == kept.Length)
                place = 0;
            return late;
        }
    }
}
