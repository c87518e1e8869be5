namespace Engine.Sound;

/// <summary>
/// Adds up all that plays. <see cref="Mix"/> runs on the audio device's own thread and never allocates; the rest is
/// called by the game.
/// </summary>
sealed class Mixer
{
    const int Block = 256;
    const float Ceiling = 0.97f;

    /// <summary>A sound that is cut off would click.</summary>
    const float ShortestFade = 0.01f;

    readonly Lock gate = new();
    readonly Voice[] voices = [.. Enumerable.Range(0, 64).Select(_ => new Voice())];
    float held = 1;
    int lastId;

    /// <returns>A number for the other calls, or 0 when already too much is playing.</returns>
    public int Start(
        Clip clip, SoundGroup group, float loudness = 1, float speed = 1, bool isLoop = false, float fadeIn = 0)
    {
        lock (gate)
        {
            var voice = Array.Find(voices, voice => voice.Clip == null);
            if (voice == null) return 0;
            voice.Start(++lastId, clip, group, loudness, speed, isLoop, fadeIn);
            return lastId;
        }
    }

    public void Stop(int id, float fadeOut = 0)
    {
        lock (gate) Find(id)?.FadeTo(0, Math.Max(ShortestFade, fadeOut));
    }

    public bool IsPlaying(int id)
    {
        lock (gate) return Find(id) is { IsEnding: false };
    }

    /// <param name="output">Left and right in turn; written over.</param>
    public void Mix(Span<float> output)
    {
        output.Clear();
        lock (gate)
        {
            for (var start = 0; start < output.Length; start += Block * 2)
            {
                var part = output[start..Math.Min(output.Length, start + Block * 2)];
                foreach (var voice in voices)
                    if (voice.Clip != null) voice.AddTo(part);
            }
        }

        KeepBelowCeiling(output);
    }

    Voice? Find(int id)
    {
        foreach (var voice in voices)
            if (voice.Clip != null && voice.Id == id) return voice;
        return null;
    }

    /// <summary>Many loud sounds at once are held down together instead of being cut.</summary>
    void KeepBelowCeiling(Span<float> output)
    {
        for (var i = 0; i + 1 < output.Length; i += 2)
        {
            var peak = Math.Max(Math.Abs(output[i]), Math.Abs(output[i + 1])) * held;
            if (peak > Ceiling) held *= Ceiling / peak;
            output[i] *= held;
            output[i + 1] *= held;
            held += (1 - held) * 0.0001f;
        }
    }

    sealed class Voice
    {
        SoundGroup group = null!;
        float loudness;
        double speed;
        double position;
        bool isLoop;
        float fade;
        float fadeTarget;
        float fadeStep;
        float level;

        public int Id { get; private set; }

        public Clip? Clip { get; set; }

        public bool IsEnding => fadeTarget == 0;

        public void Start(
            int id, Clip clip, SoundGroup group, float loudness, float speed, bool isLoop, float fadeIn)
        {
            (Id, Clip, this.group, this.loudness, this.speed, this.isLoop) = (id, clip, group, loudness, speed, isLoop);
            position = 0;
            fade = fadeIn > 0 ? 0 : 1;
            FadeTo(1, fadeIn);
            level = fade * loudness * group.Loudness;
        }

        public void FadeTo(float target, float seconds)
        {
            fadeTarget = target;
            fadeStep = seconds > 0 ? 1 / (seconds * Sound.Clip.Rate) : 1;
        }

        public void AddTo(Span<float> output)
        {
            var frames = output.Length / 2;
            fade = fade < fadeTarget
                ? Math.Min(fadeTarget, fade + fadeStep * frames)
                : Math.Max(fadeTarget, fade - fadeStep * frames);
            var next = fade * loudness * group.Loudness;
            var grow = (next - level) / frames;

            var samples = Clip!.Samples;
            var length = Clip.Frames;
            for (var i = 0; i < output.Length; i += 2)
            {
                var at = (int)position;
                var between = (float)(position - at);
                var after = at + 1 < length ? at + 1 : isLoop ? 0 : at;
                level += grow;
                var factor = level * (1f / short.MaxValue);
                output[i] += factor * (samples[at * 2] + between * (samples[after * 2] - samples[at * 2]));
                output[i + 1] += factor
                    * (samples[at * 2 + 1] + between * (samples[after * 2 + 1] - samples[at * 2 + 1]));
                position += speed;
                if (position < length) continue;
                if (!isLoop)
                {
                    Clip = null;
                    return;
                }

                position -= length;
            }

            level = next;
            if (fade == 0 && fadeTarget == 0) Clip = null;
        }
    }
}
