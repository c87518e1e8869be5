namespace Brindlefog.Tests;

public class RewardItemTests
{
    [Theory]
    [InlineData(Rarity.Epic, Rarity.Epic)]
    [InlineData(Rarity.Common | Rarity.Rare, null)]
    [InlineData(Rarity.All, null)]
    public void A_rarity_is_only_shown_if_it_is_decided(Rarity configured, Rarity? shown)
    {
        var reward = new RewardConfig { AvatarBoni = [new(configured, AvatarFaction.All, AvatarType.All, amount: 3)] };
        Assert.Equal((shown, "3"), RewardItem.Of(reward).Select(item => (item.Rarity, item.Text)).Single());
    }

    [Fact]
    public void A_display_shows_the_amount_that_the_player_gets_including_a_bonus()
    {
        var reward = new RewardConfig { CurrencyBoni = [new(Currency.Diamond, amount: 100, bonusAmount: 20)] };
        var display = new RewardDisplay { IsInLine = true };
        display.Setup(reward, new TestGame().Avatars, rewardModifier: 2);
        Assert.Equal($"{reward.Multiply(2).CurrencyBoni.Single().TotalAmount}", display.FindDescendants<DynamicFont>().Single().Text);
    }
}
