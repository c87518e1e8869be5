namespace Brindlefog.Framework;

/// <summary>Keeps its parent readable: a slider above its minimum never looks empty, and one below its maximum never looks full.</summary>
public sealed class ReadableSliderHelper : Behaviour
{
    const float MinVisibleFraction = .02f;

    protected override void OnCreated()
    {
        var slider = (Slider)Target;
        slider.Changed += _ => Correct(slider);
        Correct(slider);
    }

    static void Correct(Slider slider)
    {
        if (slider.Value > slider.Min && slider.Value < slider.Max)
            slider.SetWithoutNotify(slider.Min + (slider.Max - slider.Min) * Math.Clamp(slider.Fraction, MinVisibleFraction, 1 - MinVisibleFraction));
    }
}
