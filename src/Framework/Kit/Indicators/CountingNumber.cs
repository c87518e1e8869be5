namespace Brindlefog.Framework;

/// <summary>A number that counts up or down to its new value and bounces at the end.</summary>
public class CountingNumber(FontStyle fontStyle = FontStyle.Button) : DynamicFont(fontStyle)
{
    const double Time = .5;

    Animation? counting;
    double shown;
    double? goal;

    /// <summary>Formats the number; as a whole number by default.</summary>
    public Func<double, string> Format { get; set; } = number => Stringonicer.MakePreciseNumberString(Math.Round(number));

    /// <summary>The value to count to. The first one is shown at once.</summary>
    public double Number
    {
        get => goal ?? 0;
        set
        {
            if (goal == value)
                return;
            var isFirst = goal is null;
            goal = value;
            if (isFirst)
            {
                counting?.Stop();
                Show(value);
            }
            else
            {
                Count();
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
            Count();
        }
    }

    /// <summary>Shows a number at once, because it is about another thing than the last one.</summary>
    public void Reset(double number)
    {
        goal = null;
        Number = number;
    }

    void Count()
    {
        counting?.Stop();
        if (IsPaused || goal is not { } end || end == shown)
            return;
        if (IsActiveInTree)
            counting = Tween.To(() => shown, Show, end, Time, node: this).Then(() => this.PunchScale(.18f, .25));
        else
            Show(end);
    }

    void Show(double number)
    {
        shown = number;
        Text = Format(number);
    }
}
