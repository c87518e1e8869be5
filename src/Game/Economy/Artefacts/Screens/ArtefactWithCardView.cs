/*
 * Stacks the wearer's small card and a decoration in the same place and shows one of the two, with
 * the artefact's panel beside them. Setup makes that choice anew for each view model, so a view
 * can be reused for another entry. Reading the view model's card and upgrade properties there also
 * creates them. A click on the card plays a sound and opens the wearer's details.
 */
namespace Brindlefog;

/// <summary>An artefact in the armoury next to its wearer, or next to a candle, a cobweb or a mouse.</summary>
public sealed partial class ArtefactWithCardView : View<ArtefactWithCardView.VM>
{
    /// <summary>Includes the shelf.</summary>
    public static readonly Vector2 DefaultSize = new(820, 298);

    /// <summary>
    /// Kept free as bottom padding, so that the content stands on the shelf.
    /// </summary>
    const float ShelfHeight = 36;

    static readonly string[] decorations = ["candle", "cobweb", "mouse"];

    readonly AvatarSmallCardView avatarSmallCardView = new() { LayoutScale = .67f };
    readonly Image decoration = new();
    readonly Candlelight flame = new(x: 82, y: 74, flame: 1);
    readonly ArtefactPanelView artefactUpgradeView = new() { Grow = 1 };

    public ArtefactWithCardView()
    {
        decoration.Add(flame);
        Children =
        [
            new Row(6)
            {
                Padding = new(4, 0, 4, ShelfHeight),
                Align = Alignment.Stretch,
                Children = [new Stack { Width = 150, Children = [avatarSmallCardView, decoration] }, artefactUpgradeView],
            },
        ];
        avatarSmallCardView.Pointer.Cursor = PointerCursor.Hand;
        avatarSmallCardView.Pointer.Click = _ =>
        {
            ButtonSFX.Play(ButtonSFX.SoundType.Open);
            ViewModel.ShowDetails();
        };
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        avatarSmallCardView.Active = viewModel.AvatarSmallCardViewModel is not null;
        if (viewModel.AvatarSmallCardViewModel is { } wearer)
            avatarSmallCardView.Setup(wearer);
        decoration.Active = viewModel.Avatar is null;
        // Chosen by values that never change, so that an artefact keeps its decoration.
        var name = decorations[(viewModel.Artefact.BaseType + viewModel.Artefact.AttackMod + viewModel.Artefact.SpeedMod) % decorations.Length];
        // For example, a BaseType of 4, an AttackMod of 3 and a SpeedMod of 1 add up to 8, and 8 %
        // 3 = 2 picks the mouse.
        decoration.Picture = Pictures.Get("trainer/" + name);
        flame.Active = name == "candle";
        artefactUpgradeView.Setup(viewModel.ArtefactUpgradeViewModel);
    }
}
