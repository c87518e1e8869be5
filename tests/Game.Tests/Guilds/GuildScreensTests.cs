using Brindlefog.Guilds;

namespace Brindlefog.Tests;

/// <summary>What the screens make of a real server, of one that is away, and of hasty players.</summary>
public sealed class GuildScreensTests : IDisposable
{
    readonly Village village = new();

    public void Dispose() => village.Dispose();

    [Fact]
    public void A_double_click_gives_once_and_what_is_on_its_way_is_not_offered_again()
    {
        var player = village.Enter();
        player.Found();
        var pot = new MyGuildDonationsUI.VM(player.Guilds, player.Features.Currencies, village.Views);
        pot.ChangeSpendAmount(300);
        pot.ConfirmSpending();
        pot.ConfirmSpending();
        village.Until(() => !pot.IsDonating);
        Assert.Equal((9_600, 300, "0"), (player.Diamonds, player.Guild.CurrentBalance, pot.SpendAmountText));

        player.Wire.IsOut = true;
        player.Wire.Cut();
        pot.ChangeSpendAmount(100);
        pot.ConfirmSpending();
        village.Until(() => !pot.IsDonating);
        Assert.Equal((9_500, "0"), (player.Diamonds, pot.SpendAmountText));
    }

    [Fact]
    public void A_list_that_nobody_brings_is_not_a_street_without_guilds()
    {
        var player = village.Enter();
        var street = new GuildOverviewUI.VM(player.Guilds, village.Views);
        player.Wire.IsOut = true;
        player.Wire.Cut();
        street.Refresh();
        village.Until(() => street.IsUnanswered);

        player.Wire.IsOut = false;
        street.Refresh();
        village.Until(() => !street.IsUnanswered);
        Assert.Equal("TheSoftHammers", village.Run(street.Entries.Get(0))!.NameText);
    }

    [Fact]
    public void Emblems_are_made_of_what_the_guild_has()
    {
        var emblems = ShippedConfiguration.Whole.Guilds.Emblems;
        var editor = new GuildEmblemEditor(emblems, unlocked: [2], new(4, 0, 0, 0, 0, 0));
        editor.SwapForm(1);
        Assert.Equal(9, editor.Emblem.FormId);
        editor.SwapForm(-10);
        Assert.Equal(3, editor.Emblem.FormId);
        Assert.True(editor.CanRevert);
        editor.RevertChanges();
        Assert.False(editor.IsEmblemModified);
        Assert.False(emblems.IsValidEmblem(new(99, 0, 0, 0, 0, 0)));
    }

    [Theory]
    [InlineData("<b>Bold</b>")]
    [InlineData("<sprite name=\"gold\">")]
    [InlineData("שלום <lt>")]
    public void Names_stand_in_our_sentences_as_they_were_written(string name)
    {
        var shown = new Label($"{Markup.Quote(name)} will <b>miss</b> you.").Layout.Text;
        Assert.Equal($"{name} will miss you.", shown.Replace("\u200E", ""));
    }
}
