/*
 * Resamples the clip by linear interpolation while a fractional position moves on by the speed for
 * each output frame; the position is kept between reads and is not reset, so another playback
 * needs a new instance.
 */
namespace Engine;

/// <summary>Plays a clip once. A higher speed also raises the pitch.</summary>
sealed class ClipPlayback(SoundClip clip, float speed = 1) : ISampleProvider
{
    double position;

    public int Read(Span<float> output)
    {
        const float scale = 1f / short.MaxValue;
        var samples = clip.Samples;
        var lastFrame = clip.Frames - 1;
        var frames = output.Length / 2;
        for (var i = 0; i < frames; i++)
        {
            var frame = (int)position;
            if (frame > lastFrame)
                return i;
            var fraction = (float)(position - frame);
            // The last frame is blended with itself, so nothing is read past the end.
            var nextFrame = Math.Min(frame + 1, lastFrame);
            output[i * 2] = scale * (samples[frame * 2] + fraction * (samples[nextFrame * 2] - samples[frame * 2]));
            output[i * 2 + 1] =
                scale * (samples[frame * 2 + 1] + fraction * (samples[nextFrame * 2 + 1] - samples[frame * 2 + 1]));
            position += speed;
        }

        return frames;
    }
}
