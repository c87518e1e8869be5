namespace Engine;

/// <summary>Plays a clip once. A higher speed also raises the pitch.</summary>
sealed class ClipPlayback(SoundClip clip, float speed = 1) : ISampleProvider
{
    double position;

    public int Read(Span<float> output)
    {
        const float scale = 1f / short.MaxValue;
        var samples = clip.Samples;
        var last = clip.Frames - 1;
        var frames = output.Length / 2;
        for (var i = 0; i < frames; i++)
        {
            var at = (int)position;
            if (at > last)
                return i;
            var between = (float)(position - at);
            var after = Math.Min(at + 1, last);
            output[i * 2] = scale * (samples[at * 2] + between * (samples[after * 2] - samples[at * 2]));
            output[i * 2 + 1] =
                scale * (samples[at * 2 + 1] + between * (samples[after * 2 + 1] - samples[at * 2 + 1]));
            position += speed;
        }

        return frames;
    }
}
