/*
 * Follows the evolution skills of a minion from locked to choosable, selected, upgraded and reset,
 * and checks what each step does to the stones and the open popups. The constructor links one
 * minion, the wallet and a fake view stack to the view model. A test first fills the wallet with
 * Give and evolves the minion, because Choose needs an unlocked first skill. States and Stones
 * read the current values on every use.
 */
namespace Brindlefog.Tests;

public class SpecialsTests
{
    readonly TestGame game = new();
    readonly IAvatar avatar;
    readonly DetailsSpecialView.VM specials;

    public SpecialsTests()
    {
        avatar = game.Gain(3, 300);
        specials = new(avatar, game.AvatarGenerator, game.Currencies, game.Views);
    }

    [Fact]
    public void Skills_can_be_selected_upgraded_and_reset_with_a_refund_of_all_stones()
    {
        Give(1000);
        Assert.Equal((SpecialInfoView.ViewState.Locked, SpecialInfoView.ViewState.Locked), States);

        avatar.Evolve(1);
        // The first evolution opens only the first of the two skills.
        Assert.Equal((SpecialInfoView.ViewState.Choosable, SpecialInfoView.ViewState.Locked), States);
        Assert.All(specials.AvatarSpecialView1.Names, name => Assert.NotEmpty(name));

        Assert.True(Choose(1));
        Assert.Equal(1, avatar.EvolutionSpecial.EvolutionsSpecial1Idx);
        // A successful choice closes the popup, so the map is on top again.
        Assert.IsType<FakeViews.Map>(game.Views.GetTop());
        Assert.Equal((SpecialInfoView.ViewState.Selected, SpecialInfoView.ViewState.Locked), States);

        for (var upgrades = 0; upgrades < 3; upgrades++)
            Assert.True(specials.AvatarSpecialView1.UpgradeButtonModel.Click());
        // Three upgrades give level 3, so the selection itself doesn't count as a level.
        Assert.Equal("3", specials.AvatarSpecialView1.LevelText);

        specials.ShowResetSpecialPopup();
        var reset = ((SpecialResetPopupView.VM)game.Views.GetTop()!).ResetButtonViewModel;
        Assert.True(reset.Click());
        // A second click while the popup closes.
        Assert.False(reset.Click());
        Assert.IsType<FakeViews.Map>(game.Views.GetTop());
        // The stones for the selection and the three upgrades are all back. Only the diamonds for
        // the reset are gone.
        Assert.Equal((1000, 1000, 1000), Stones);
        Assert.Equal(1000 - avatar.EvolutionSpecial.GetResetCost().Diamonds, game.Currencies.Diamonds);
        Assert.False(specials.CanReset);
        Assert.Equal(SpecialInfoView.ViewState.Choosable, specials.AvatarSpecialView1.State);
    }

    [Fact]
    public void Without_enough_stones_no_skill_is_selected_and_the_selection_popup_stays_open()
    {
        Give(0);
        avatar.Evolve(1);

        Assert.False(Choose(0));

        // -1 means that no skill is selected.
        Assert.Equal(-1, avatar.EvolutionSpecial.EvolutionsSpecial1Idx);
        // Searches the whole stack, so the popup is found even if another view lies on top of it.
        Assert.Contains(game.Views.GetFromStack<SpecialSelectionPopupView.VM>()!.SpecialInfoSelections, selection => selection.ChooseButtonViewModel.IsTooExpensive);
        Assert.Equal((0, 0, 0), Stones);
    }

    (SpecialInfoView.ViewState, SpecialInfoView.ViewState) States => (specials.AvatarSpecialView1.State, specials.AvatarSpecialView2.State);

    (long, long, long) Stones => (game.Currencies.BlueEvolutionStones, game.Currencies.RedEvolutionStones, game.Currencies.YellowEvolutionStones);

    void Give(long amount) =>
        game.Currencies.Set(new() { Diamonds = amount, EvolutionBlue = amount, EvolutionRed = amount, EvolutionYellow = amount });

    /// <summary>
    /// Opens the selection for the first evolution skill and clicks on one option, counted from 0.
    /// The result tells whether the purchase went through. The popup must be on top, or the cast
    /// fails.
    /// </summary>
    bool Choose(int skill)
    {
        specials.AvatarSpecialView1.ShowSpecialSelection();
        return ((SpecialSelectionPopupView.VM)game.Views.GetTop()!).SpecialInfoSelections[skill].ChooseButtonViewModel.Click();
    }
}
