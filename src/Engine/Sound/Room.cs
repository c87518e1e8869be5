namespace Engine.Sound;

/// <summary>The room around a sound: many late, dull copies of it that grow dense and die away.</summary>
static class Room
{
    // Lengths without common factors, so that the echoes never fall together; the right side is a little longer.
    static readonly int[] echoes = [1557, 1617, 1491, 1422, 1277, 1356];
    static readonly int[] blurs = [556, 441, 341];
    const int Wider = 23;
    const float Dullness = 0.35f;

    /// <param name="left">The left side, changed in place.</param>
    /// <param name="right">The right side, changed in place.</param>
    /// <param name="loudness">Of the room against the sound.</param>
    /// <param name="time">Seconds until it has died away.</param>
    /// <param name="isLoop">Whether the end goes over into the beginning.</param>
    public static void Add(float[] left, float[] right, float loudness, float time, bool isLoop)
    {
        var dry = new float[left.Length];
        for (var i = 0; i < dry.Length; i++) dry[i] = (left[i] + right[i]) * 0.5f;
        AddSide(dry, left, 0, loudness, time, isLoop);
        AddSide(dry, right, Wider, loudness, time, isLoop);
    }

    static void AddSide(float[] dry, float[] side, int longer, float loudness, float time, bool isLoop)
    {
        var lines = echoes.Select(length => new EchoLine(length + longer, time)).ToArray();
        var smear = blurs.Select(length => new float[length + longer]).ToArray();
        var places = new int[smear.Length];

        // A loop is gone through twice: the room has to be full of the end when the beginning is heard.
        var warmUp = isLoop ? Math.Max(0, dry.Length - (int)(time * 2 * Clip.Rate)) : dry.Length;
        for (var i = warmUp; i < dry.Length; i++) Next(dry[i]);
        for (var i = 0; i < dry.Length; i++) side[i] += Next(dry[i]) * loudness;

        float Next(float sample)
        {
            var sum = 0f;
            foreach (var line in lines) sum += line.Next(sample);
            sum *= 0.25f;
            for (var i = 0; i < smear.Length; i++)
            {
                ref var kept = ref smear[i][places[i]];
                var late = kept;
                kept = sum + late * 0.5f;
                sum = late - sum;
                if (++places[i] == smear[i].Length) places[i] = 0;
            }

            return sum;
        }
    }

    sealed class EchoLine(int length, float time)
    {
        readonly float[] kept = new float[length];
        readonly float feedback = MathF.Pow(0.001f, length / (time * Clip.Rate));
        int place;
        float dull;

        public float Next(float sample)
        {
            var late = kept[place];
            dull = late + Dullness * (dull - late);
            kept[place] = sample + dull * feedback;
            if (++place == kept.Length) place = 0;
            return late;
        }
    }
}
