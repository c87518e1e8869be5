namespace Engine;

/// <summary>Mixes all sounds. <see cref="Mix"/> runs on the audio thread and allocates nothing; the game calls the rest.</summary>
sealed class Mixer
{
    /// <summary>Frames that are mixed at once. Within them the volume changes linearly.</summary>
    const int Block = 256;

    const float MaxLevel = 0.97f;

    /// <summary>With more sounds than this in a group, further ones get softer, see <see cref="GetCrowdFactor"/>.</summary>
    const float FullVolumeSounds = 2;

    /// <summary>Seconds. A sound that stops at once would click.</summary>
    const float MinFadeOut = 0.01f;

    /// <summary>How fast the full volume returns after loud sounds: mostly within half a second.</summary>
    const float GainRecoveryPerFrame = 0.0001f;

    readonly Lock gate = new();
    readonly Voice[] voices = [.. Enumerable.Range(0, 64).Select(_ => new Voice())];
    readonly float[] buffer = new float[Block * 2];
    float gain = 1;

    /// <summary>A sound that is still fading out fades in again. Ignored when all voices are busy.</summary>
    /// <param name="fadeIn">Seconds.</param>
    /// <param name="pan">-1 is left, 1 is right.</param>
    /// <param name="softensInCrowd">Whether it gets softer when its group is busy, so that many sounds are hardly louder than a few.</param>
    public void Start(ISampleProvider sound, SoundGroup group, float loudness = 1, float fadeIn = 0, float pan = 0, bool softensInCrowd = false)
    {
        lock (gate)
        {
            if (Find(sound) is { } fading)
                fading.FadeTo(1, fadeIn);
            else if (Find(null) is { } freeVoice)
                freeVoice.Start(sound, group, softensInCrowd ? loudness * GetCrowdFactor(group) : loudness, fadeIn, pan);
        }
    }

    public void Stop(ISampleProvider sound, float fadeOut = 0)
    {
        lock (gate)
            Find(sound)?.FadeTo(0, Math.Max(MinFadeOut, fadeOut));
    }

    /// <param name="output">Left and right interleaved; overwritten.</param>
    public void Mix(Span<float> output)
    {
        output.Clear();
        lock (gate)
        {
            for (var start = 0; start < output.Length; start += Block * 2)
            {
                var part = output[start..Math.Min(output.Length, start + Block * 2)];
                foreach (var voice in voices)
                    if (voice.Sound is not null)
                        voice.AddTo(part, buffer);
            }
        }

        Limit(output);
    }

    float GetCrowdFactor(SoundGroup group)
    {
        var playing = voices.Count(voice => voice.IsPlayingIn(group));
        return playing <= FullVolumeSounds ? 1 : MathF.Sqrt(FullVolumeSounds / playing);
    }

    Voice? Find(ISampleProvider? sound)
    {
        foreach (var voice in voices)
            if (voice.Sound == sound)
                return voice;
        return null;
    }

    /// <summary>Lowers the volume when many loud sounds add up, instead of clipping them.</summary>
    void Limit(Span<float> output)
    {
        for (var i = 0; i + 1 < output.Length; i += 2)
        {
            var peak = Math.Max(Math.Abs(output[i]), Math.Abs(output[i + 1])) * gain;
            if (peak > MaxLevel)
                gain *= MaxLevel / peak;
            output[i] *= gain;
            output[i + 1] *= gain;
            gain += (1 - gain) * GainRecoveryPerFrame;
        }
    }

    sealed class Voice
    {
        SoundGroup group = null!;
        float loudness;
        float fade;
        float fadeTarget;
        float fadePerFrame;
        float level;
        float left, right;

        /// <summary>Null while the voice is free.</summary>
        public ISampleProvider? Sound { get; private set; }

        public void Start(ISampleProvider sound, SoundGroup group, float loudness, float fadeIn, float pan)
        {
            (left, right) = (Math.Min(1, 1 - pan), Math.Min(1, 1 + pan));
            (Sound, this.group, this.loudness) = (sound, group, loudness);
            fade = fadeIn > 0 ? 0 : 1;
            FadeTo(1, fadeIn);
            level = fade * loudness * group.Loudness;
        }

        public bool IsPlayingIn(SoundGroup other) => Sound is not null && group == other;

        public void FadeTo(float target, float seconds)
        {
            fadeTarget = target;
            fadePerFrame = seconds > 0 ? 1 / (seconds * SoundClip.SampleRate) : 1;
        }

        public void AddTo(Span<float> output, Span<float> buffer)
        {
            var frames = output.Length / 2;
            fade = fade < fadeTarget
                ? Math.Min(fadeTarget, fade + fadePerFrame * frames)
                : Math.Max(fadeTarget, fade - fadePerFrame * frames);
            var nextLevel = fade * loudness * group.Loudness;
            var levelStep = (nextLevel - level) / frames;

            var framesRead = Sound!.Read(buffer[..output.Length]);
            for (var i = 0; i < framesRead * 2; i += 2)
            {
                level += levelStep;
                output[i] += level * left * buffer[i];
                output[i + 1] += level * right * buffer[i + 1];
            }

            level = nextLevel;
            if (framesRead < frames || (fade == 0 && fadeTarget == 0))
                Sound = null;
        }
    }
}
