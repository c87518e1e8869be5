using System.Runtime.InteropServices;

namespace Brindlefog;

/// <summary>
/// Decides which numbers a fight shows. Amounts that a unit loses or gains within a moment are added up. Small ones are left out,
/// and of many only the most important are shown.
/// </summary>
public sealed class DamageAggregator
{
    /// <summary>More numbers couldn't be read at once.</summary>
    public const int MaxNumbers = 7;

    /// <summary>
    /// Seconds after its last change until a number disappears, and seconds that it takes to disappear when another replaces it.
    /// </summary>
    public const float Lifetime = 1, FadeOutTime = .2f;

    /// <summary>
    /// An amount is added to the existing number within this time after its last change, until the number is this old. In
    /// seconds.
    /// </summary>
    const float AddsFor = .3f, AddsAtMost = .8f;

    /// <summary>Smaller shares of the maximum health aren't shown.</summary>
    const float LeastHurt = .045f, LeastHealed = .09f;

    /// <summary>The player's own units and critical hits are more important.</summary>
    const float OwnCounts = 1.3f, CriticalCounts = .1f;

    readonly List<Number> numbers = [];

    public enum Kind { Hurt, Healed, Missed }

    public ReadOnlySpan<Number> Numbers => CollectionsMarshal.AsSpan(numbers);

    /// <param name="who">The unit that loses or gains.</param>
    /// <param name="share">The amount as a share of the maximum health.</param>
    /// <returns>The number. The reference is only valid until the next one is added.</returns>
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
                number.FadingTime += seconds;
        }
        for (var i = numbers.Count - 1; i >= 0; i--)
            if (numbers[i].SinceAdded > Lifetime || numbers[i].FadingTime > FadeOutTime)
                numbers.RemoveAt(i);
    }

    public void Clear() => numbers.Clear();

    /// <summary>The number to which the amount belongs, or a new one. A new one replaces the unit's previous one.</summary>
    int Find(object who, Kind kind)
    {
        var all = CollectionsMarshal.AsSpan(numbers);
        for (var i = 0; i < all.Length; i++)
        {
            ref var number = ref all[i];
            if (number.Unit != who || number.Kind != kind || number.IsLeaving)
                continue;
            if (number.SinceAdded < AddsFor && number.Age < AddsAtMost && kind != Kind.Missed)
                return i;
            number.IsLeaving = true;
        }
        numbers.Add(new() { Unit = who, Kind = kind });
        return numbers.Count - 1;
    }

    /// <summary>Removes the least important number if the new one is more important.</summary>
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
        if (shown < MaxNumbers)
            return true;
        if (all[lightest].Weight >= weight)
            return false;
        all[lightest].IsLeaving = true;
        return true;
    }

    public struct Number
    {
        public object Unit;
        public Kind Kind;

        /// <summary>The amount as a share of the maximum health.</summary>
        public float Share;

        public float Amount, Weight, Age, SinceAdded, FadingTime;
        public bool IsShown, IsCritical, IsLeaving;

        /// <summary>Set by the view: the initial position, and by how many rows it is moved down.</summary>
        public Vector2 Place;
        public int Row;
    }
}
