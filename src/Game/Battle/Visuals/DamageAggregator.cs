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

    /// <summary>New amounts are added to an existing number only within this time after its last change, and only up to this age. In seconds.</summary>
    const float MergeTime = .3f, MaxMergeAge = .8f;

    /// <summary>Smaller amounts aren't shown. Fractions of the maximum health.</summary>
    const float MinDamage = .045f, MinHealing = .09f;

    /// <summary>Numbers of the player's own units are more important by this factor, critical hits by this addition.</summary>
    const float OwnFactor = 1.3f, CriticalBonus = .1f;

    readonly List<Number> numbers = [];

    public enum Kind { Hurt, Healed, Missed }

    public ReadOnlySpan<Number> Numbers => CollectionsMarshal.AsSpan(numbers);

    /// <param name="unit">The unit that loses or gains.</param>
    /// <param name="fraction">The amount as a fraction of the maximum health.</param>
    /// <returns>The number. The reference is only valid until the next one is added.</returns>
    public ref Number Add(object unit, Kind kind, float amount, float fraction, bool isOwn, bool isCritical = false)
    {
        var index = FindOrAdd(unit, kind);
        ref var number = ref CollectionsMarshal.AsSpan(numbers)[index];
        number.Amount += amount;
        number.HealthFraction = Math.Min(1, number.HealthFraction + fraction);
        number.IsCritical |= isCritical;
        number.SinceLastChange = 0;
        number.Weight = number.HealthFraction * (isOwn ? OwnFactor : 1) + (number.IsCritical ? CriticalBonus : 0);
        var isTooSmall = !number.IsCritical && kind != Kind.Missed && number.HealthFraction < (kind == Kind.Healed ? MinHealing : MinDamage);
        number.IsShown = number.IsShown || !isTooSmall && TryMakeSpace(number.Weight);
        return ref number;
    }

    public void Update(float seconds)
    {
        foreach (ref var number in CollectionsMarshal.AsSpan(numbers))
        {
            number.Age += seconds;
            number.SinceLastChange += seconds;
            if (number.IsFadingOut)
                number.FadingTime += seconds;
        }
        for (var i = numbers.Count - 1; i >= 0; i--)
            if (numbers[i].SinceLastChange > Lifetime || numbers[i].FadingTime > FadeOutTime)
                numbers.RemoveAt(i);
    }

    public void Clear() => numbers.Clear();

    /// <summary>The number to which the amount belongs, or a new one. A new one replaces the unit's previous one.</summary>
    int FindOrAdd(object unit, Kind kind)
    {
        var all = CollectionsMarshal.AsSpan(numbers);
        for (var i = 0; i < all.Length; i++)
        {
            ref var number = ref all[i];
            if (number.Unit != unit || number.Kind != kind || number.IsFadingOut)
                continue;
            if (number.SinceLastChange < MergeTime && number.Age < MaxMergeAge && kind != Kind.Missed)
                return i;
            number.IsFadingOut = true;
        }
        numbers.Add(new() { Unit = unit, Kind = kind });
        return numbers.Count - 1;
    }

    /// <summary>If too many numbers are shown, removes the least important one, unless that is more important than the new one.</summary>
    bool TryMakeSpace(float weight)
    {
        var all = CollectionsMarshal.AsSpan(numbers);
        var (shownCount, leastImportant) = (0, -1);
        for (var i = 0; i < all.Length; i++)
        {
            if (!all[i].IsShown || all[i].IsFadingOut)
                continue;
            shownCount++;
            if (leastImportant < 0 || all[i].Weight < all[leastImportant].Weight)
                leastImportant = i;
        }
        if (shownCount < MaxNumbers)
            return true;
        if (all[leastImportant].Weight >= weight)
            return false;
        all[leastImportant].IsFadingOut = true;
        return true;
    }

    public struct Number
    {
        public object Unit;
        public Kind Kind;

        /// <summary>The amount as a fraction of the maximum health.</summary>
        public float HealthFraction;

        public float Amount, Weight, Age, SinceLastChange, FadingTime;
        public bool IsShown, IsCritical;

        /// <summary>Whether it fades out, because another number replaces it.</summary>
        public bool IsFadingOut;

        /// <summary>Set by the view: the initial position, and by how many rows it is moved down.</summary>
        public Vector2 Position;
        public int Row;
    }
}
