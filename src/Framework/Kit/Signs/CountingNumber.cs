namespace Brindlefog.Framework;

/// <summary>A number that counts up or down to what it has become, and hops when it is there.</summary>
public class CountingNumber(FontStyle fontStyle = FontStyle.Button) : DynamicFont(fontStyle)
{
    const double Time = .5;

    Movement? counting;
    double shown;
    double? goal;

    /// <summary>How it is written; without it as a whole number.</summary>
    public Func<double, string> Write { get; set; } = number => Stringonicer.MakeCloseNumberString(Math.Round(number));

    /// <summary>Where it counts to. The first number is there at once.</summary>
    public double Number
    {
        get => goal ?? 0;
        set
        {
            if (goal == value)
                return;
            var isFirst = goal is null;
            goal = value;
            counting?.Stop();
            if (isFirst || !IsActive)
            {
                Show(value);
                return;
            }
            counting = Tween.To(() => shown, Show, value, Time, node: this).Then(() => this.PunchScale(.18f, .25));
        }
    }

    /// <summary>Shows the number of somebody else: there is nothing to count.</summary>
    public void Reset(double number)
    {
        goal = null;
        Number = number;
    }

    void Show(double number)
    {
        shown = number;
        Text = Write(number);
    }
}
