namespace Brindlefog.Framework;

/// <summary>A number that counts up or down to its new value and bounces at the end.</summary>
public class CountingNumber(FontStyle fontStyle = FontStyle.Button) : DynamicFont(fontStyle)
{
    const double Duration = .5;

    Animation? counting;
    double displayed;
    double? target;

    /// <summary>Formats the number; as a whole number by default.</summary>
    public Func<double, string> Format { get; set; } = number => Stringonicer.MakePreciseNumberString(Math.Round(number));

    /// <summary>The value to count to. The first one is shown at once.</summary>
    public double Number
    {
        get => target ?? 0;
        set
        {
            if (target == value)
                return;
            var isFirst = target is null;
            target = value;
            if (isFirst)
            {
                counting?.Stop();
                SetDisplayed(value);
            }
            else
            {
                StartCounting();
            }
        }
    }

    /// <summary>Whether the counting is paused. Afterwards it goes on to the latest number.</summary>
    public bool IsPaused
    {
        get;
        set
        {
            field = value;
            StartCounting();
        }
    }

    /// <summary>Shows the number of another item at once, instead of counting from the previous item's number.</summary>
    public void Reset(double number)
    {
        target = null;
        Number = number;
    }

    void StartCounting()
    {
        counting?.Stop();
        if (IsPaused || target is not { } newNumber || newNumber == displayed)
            return;
        if (IsActiveInTree)
            counting = Tween.To(() => displayed, SetDisplayed, newNumber, Duration, node: this).Then(() => this.PunchScale(.18f, .25));
        else
            SetDisplayed(newNumber);
    }

    void SetDisplayed(double number)
    {
        displayed = number;
        Text = Format(number);
    }
}
