/*
 * Checks how rewards are summed up for the player, as the data of a `RewardItem` and as the text
 * of a `RewardDisplay`.
 */
namespace Brindlefog.Tests;

public class RewardItemTests
{
    /// <summary>
    /// A single rarity is passed on. Several combined leave the outcome open until the draw, so
    /// null is expected.
    /// </summary>
    [Theory]
    [InlineData(Rarity.Epic, Rarity.Epic)]
    [InlineData(Rarity.Common | Rarity.Rare, null)]
    [InlineData(Rarity.All, null)]
    public void A_rarity_is_only_shown_if_it_is_decided(Rarity configured, Rarity? shown)
    {
        var reward = new RewardConfig { AvatarBoni = [new(configured, AvatarFaction.All, AvatarType.All, amount: 3)] };
        Assert.Equal((shown, "3"), RewardItem.Of(reward).Select(item => (item.Rarity, item.Text)).Single());
    }

    /// <summary>
    /// 100 * 1.5 gives 150 with the bonus of 20 left out, and 5 * .5 = 2.5 is cut to 2.
    /// </summary>
    [Theory]
    [InlineData(100, 1.5f, "150")]
    [InlineData(5, .5f, "2")]
    public void A_display_shows_the_multiplied_amount_of_a_currency_without_the_bonus(int amount, float modifier, string shown)
    {
        var reward = new RewardConfig { CurrencyBoni = [new(Currency.Gold, amount, bonusAmount: 20)] };
        var display = new RewardDisplay { IsInLine = true };
        display.Setup(reward, new TestGame().Avatars, modifier);
        Assert.Equal(shown, display.FindDescendants<DynamicFont>().Single().Text);
    }
}
