/*
 * Shows the two evolution skills side by side, below a row with the evolution stones and the reset
 * button. The constructor builds the nodes and binds the button, and Setup then hands each child
 * view its own part of the view model. Resetting itself is left to the popup that the view model
 * opens.
 */
namespace Brindlefog;

/// <summary>The two skills that a minion gains by evolving, each with a preview.</summary>
public sealed partial class DetailsSpecialView : View<DetailsSpecialView.VM>
{
    readonly EvolutionCurrenciesView evolutionCurrenciesView = new();
    readonly SpecialInfoView specialInfoView1 = new() { Grow = 1 };
    readonly SpecialInfoView specialInfoView2 = new() { Grow = 1 };
    readonly TextButton resetButton;

    public DetailsSpecialView()
    {
        // The click handler reads ViewModel when it is pressed, so the button can be built before
        // Setup has supplied one.
        Children =
        [
            new Column(8)
            {
                Children =
                [
                    new Row(16)
                    {
                        Height = 84,
                        Children =
                        [
                            evolutionCurrenciesView,
                            new Stack
                            {
                                Grow = 1,
                                Align = Alignment.End,
                                Children =
                                [
                                    resetButton = new TextButton(ButtonColor.Grey, LC.AVATARS_SPECIALS_RESET_TITLE, () => ViewModel.ShowResetSpecialPopup())
                                    {
                                        Icon = "forget", Height = 84,
                                    },
                                ],
                            },
                        ],
                    },
                    new Row(24) { Grow = 1, Align = Alignment.Stretch, Children = [specialInfoView1, specialInfoView2] },
                ],
            },
        ];
        Observe(vm => resetButton.Active = vm.CanReset);
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        // The children get their models only here, so a further child view needs its own call. The
        // first evolution goes to the left.
        evolutionCurrenciesView.Setup(viewModel.CurrenciesModel);
        specialInfoView1.Setup(viewModel.AvatarSpecialView1);
        specialInfoView2.Setup(viewModel.AvatarSpecialView2);
    }
}
