using System.Runtime.InteropServices;

namespace Brindlefog;

/// <summary>
/// Which numbers a fight shows. All that somebody loses or gets in a moment is one number; trifles are none, and of many only those
/// that mean most are shown.
/// </summary>
public sealed class Tally
{
    /// <summary>More can't be read at once.</summary>
    public const int Most = 7;

    /// <summary>Seconds after the last that was added, and how long one takes to go when another takes its place.</summary>
    public const float Life = 1, Leaves = .2f;

    /// <summary>What comes within this time belongs to the same number, until that is so old.</summary>
    const float AddsFor = .3f, AddsAtMost = .8f;

    /// <summary>Less of the whole life isn't worth a number.</summary>
    const float LeastHurt = .045f, LeastHealed = .09f;

    /// <summary>The player looks for his own ones first, and for what was special.</summary>
    const float OwnCounts = 1.3f, CriticalCounts = .1f;

    readonly List<Number> numbers = [];

    public enum Kind { Hurt, Healed, Missed }

    public ReadOnlySpan<Number> Numbers => CollectionsMarshal.AsSpan(numbers);

    /// <param name="who">Whose number it is.</param>
    /// <param name="share">How much of the whole life the amount is.</param>
    /// <returns>The number, to be changed until the next one is added.</returns>
    public ref Number Add(object who, Kind kind, float amount, float share, bool isOwn, bool isCritical = false)
    {
        var index = Find(who, kind);
        ref var number = ref CollectionsMarshal.AsSpan(numbers)[index];
        number.Amount += amount;
        number.Share = Math.Min(1, number.Share + share);
        number.IsCritical |= isCritical;
        number.SinceAdded = 0;
        number.Weight = number.Share * (isOwn ? OwnCounts : 1) + (number.IsCritical ? CriticalCounts : 0);
        var isTrifle = !number.IsCritical && kind != Kind.Missed && number.Share < (kind == Kind.Healed ? LeastHealed : LeastHurt);
        number.IsShown = number.IsShown || !isTrifle && MakeRoom(number.Weight);
        return ref number;
    }

    public void Update(float seconds)
    {
        foreach (ref var number in CollectionsMarshal.AsSpan(numbers))
        {
            number.Age += seconds;
            number.SinceAdded += seconds;
            if (number.IsLeaving)
                number.Left += seconds;
        }
        for (var i = numbers.Count - 1; i >= 0; i--)
            if (numbers[i].SinceAdded > Life || numbers[i].Left > Leaves)
                numbers.RemoveAt(i);
    }

    public void Clear() => numbers.Clear();

    /// <summary>The number that this belongs to, or a new one, which sends the last one off.</summary>
    int Find(object who, Kind kind)
    {
        var all = CollectionsMarshal.AsSpan(numbers);
        for (var i = 0; i < all.Length; i++)
        {
            ref var number = ref all[i];
            if (number.Who != who || number.Kind != kind || number.IsLeaving)
                continue;
            if (number.SinceAdded < AddsFor && number.Age < AddsAtMost && kind != Kind.Missed)
                return i;
            number.IsLeaving = true;
        }
        numbers.Add(new() { Who = who, Kind = kind });
        return numbers.Count - 1;
    }

    /// <summary>The lightest one goes for a heavier one.</summary>
    bool MakeRoom(float weight)
    {
        var all = CollectionsMarshal.AsSpan(numbers);
        var (shown, lightest) = (0, -1);
        for (var i = 0; i < all.Length; i++)
        {
            if (!all[i].IsShown || all[i].IsLeaving)
                continue;
            shown++;
            if (lightest < 0 || all[i].Weight < all[lightest].Weight)
                lightest = i;
        }
        if (shown < Most)
            return true;
        if (all[lightest].Weight >= weight)
            return false;
        all[lightest].IsLeaving = true;
        return true;
    }

    public struct Number
    {
        public object Who;
        public Kind Kind;

        /// <summary>How much of the whole life it is.</summary>
        public float Share;

        public float Amount, Weight, Age, SinceAdded, Left;
        public bool IsShown, IsCritical, IsLeaving;

        /// <summary>For whoever draws it: where it began, and how many others it stands above.</summary>
        public Vector2 Place;
        public int Row;
    }
}
