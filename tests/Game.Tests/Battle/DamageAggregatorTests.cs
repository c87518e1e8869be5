/*
 * Feeds hits into a DamageAggregator, lets time pass and checks which numbers are on display. Hurt
 * and Wait shorten the calls, and Shown turns the aggregator's list into sorted amounts, so the
 * tests don't depend on its order. xUnit creates a new instance of the class for each test case,
 * so no case sees the numbers of another.
 */
namespace Brindlefog.Tests;

/// <summary>The numbers that a fight shows.</summary>
public class DamageAggregatorTests
{
    readonly DamageAggregator damage = new();

    [Fact]
    public void Hits_in_quick_succession_are_added_up_and_a_later_hit_replaces_their_number()
    {
        Hurt("toad", 21, .1f);
        Wait(.2f);
        Hurt("toad", 21, .1f);
        Hurt("ghost", 7, .1f);
        Hurt("toad", 146, .4f);
        // The three hits on the toad come close enough together to share one number: 21 + 21 + 146
        // = 188.
        Assert.Equal([7, 188], Shown());

        Wait(.4f);
        Hurt("toad", 30, .1f);
        Assert.Equal([7, 30], Shown());
    }

    [Fact]
    public void Continuous_damage_is_split_into_several_numbers()
    {
        for (var i = 0; i < 20; i++)
        {
            Hurt("toad", 1, .1f);
            Wait(.1f);
        }
        // The hits follow each other faster than those that are added up above, yet their total of
        // 20 must not build up in one number.
        Assert.All(Shown(), amount => Assert.InRange(amount, 1, 9));
    }

    [Theory]
    [InlineData(DamageAggregator.Kind.Hurt, .04f, false, false)]
    [InlineData(DamageAggregator.Kind.Hurt, .05f, false, true)]
    [InlineData(DamageAggregator.Kind.Hurt, .01f, true, true)]
    [InlineData(DamageAggregator.Kind.Healed, .08f, false, false)]
    [InlineData(DamageAggregator.Kind.Healed, .1f, false, true)]
    [InlineData(DamageAggregator.Kind.Missed, 0, false, true)]
    public void Small_amounts_are_hidden_but_critical_hits_and_misses_are_always_shown(DamageAggregator.Kind kind, float fraction, bool isCritical, bool isShown)
    {
        damage.Add("toad", kind, 1, fraction, isOwn: true, isCritical);
        Assert.Equal(isShown, Shown().Count == 1);
    }

    [Fact]
    public void Small_amounts_are_shown_once_their_sum_is_large_enough()
    {
        for (var i = 0; i < 4; i++)
            Hurt("toad", 3, .02f);
        // One hit of .02 is too small to be shown, but four make .08, with an amount of 4 * 3 =
        // 12.
        Assert.Equal([12], Shown());
    }

    [Fact]
    public void Of_too_many_numbers_only_those_with_the_largest_fraction_of_health_are_shown()
    {
        for (var i = 0; i < 2 * DamageAggregator.MaxNumbers; i++)
            Hurt($"minion {i}", i, (i % 2 == 0 ? 20 + i : 40 - i) / 100f);
        // Even minions lose 20, 22 ... 32 percent, odd ones 39, 37 ... 27. The seven largest are
        // 39, 37, 35, 33, 32, 31 and 30, from minions 1, 3, 5, 7, 12, 9 and 10.
        Assert.Equal([1, 3, 5, 7, 9, 10, 12], Shown());
    }

    void Hurt(string unit, float amount, float fraction) => damage.Add(unit, DamageAggregator.Kind.Hurt, amount, fraction, isOwn: false);

    void Wait(float seconds) => damage.Update(seconds);

    /// <summary>Amounts in ascending order, without numbers that are disappearing.</summary>
    List<float> Shown()
    {
        var shown = new List<float>();
        foreach (var number in damage.Numbers)
            if (number is { IsShown: true, IsFadingOut: false })
                shown.Add(number.Amount);
        shown.Sort();
        return shown;
    }
}
