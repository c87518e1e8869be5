namespace Brindlefog.Framework;

/// <summary>
/// Keeps the slider in which it stands readable: what has begun shows a little, and what is not complete doesn't look full.
/// </summary>
public sealed class ReadableSliderHelper : Behaviour
{
    const float Least = .02f;

    protected override void OnCreated()
    {
        var slider = (Slider)Target;
        slider.Changed += _ => Correct(slider);
        Correct(slider);
    }

    static void Correct(Slider slider)
    {
        if (slider.Value > slider.Min && slider.Value < slider.Max)
            slider.SetSilently(slider.Min + (slider.Max - slider.Min) * Math.Clamp(slider.Fraction, Least, 1 - Least));
    }
}
