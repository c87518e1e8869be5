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
}
