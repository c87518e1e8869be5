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

    /// <summary>Whether it stands still for a while. Then it counts to what it has become.</summary>
    public bool IsHeld
    {
        get;
        set
        {
            field = value;
            Count();
        }
    }

    /// <summary>Shows the number of somebody else: there is nothing to count.</summary>
    public void Reset(double number)
    {
        goal = null;
        Number = number;
    }

    void Count()
    {
        counting?.Stop();
        if (IsHeld || goal is not { } end || end == shown)
            return;
        if (IsActive)
            counting = Tween.To(() => shown, Show, end, Time, node: this).Then(() => this.PunchScale(.18f, .25));
        else
            Show(end);
    }

    void Show(double number)
    {
        shown = number;
        Text = Write(number);
    }
}
