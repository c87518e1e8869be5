/*
 * Sets up the inventory of the first sample minion, with its wardrobe on the left and the rest of
 * the view, including the armoury, in a panel on the right. Use drags the third artefact of the
 * armoury towards the first slot and holds it there.
 */
namespace Gallery;

/// <summary>What a minion wears and what it could wear, with an artefact on its way.</summary>
sealed class Wardrobe() : Entry("Elements")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        var features = shell.Features;
        var avatar = SampleMinions.All(features)[0];
        // The artefacts are filled in before the view models below are created from them.
        SampleArtefacts.Fill(features);
        var stage = new Node { PinnedTo = Anchors.Fill };
        var view = new AvatarInventoryView(stage) { Grow = 1 };
        var armoury = new ArmouryView.VM(features.Artefacts, features.Currencies, shell.Views);
        view.Setup(new(avatar, features.Artefacts, features.Currencies, armoury, shell.Views));
        // The wardrobe is a part of the view but is placed beside it, so both must stay in the
        // tree.
        stage.Children = [new NightSky(), new Row(40) { PinnedTo = Anchors.Fill, Padding = new(40, 128, 40, 32), Children = [view.Wardrobe, new Panel { Grow = 1, Padding = new(24), Children = [view] }] }];
        return stage;
    }

    public override void Use(TestStage stage, Node shown)
    {
        var card = shown.FindBelow<ArmouryView>().Single().FindBelow<ArmouryArtefactListItemView>().ElementAt(2);
        var slot = shown.FindBelow<AvatarArtefactSlotView>().First();
        // Ends 120 beside the centre of the slot, so that the dragged artefact doesn't cover it.
        stage.Drag(card.CanvasCenter, card.CanvasCenter - new Vector2(60, 0), slot.CanvasCenter + new Vector2(120, 0));
    }
}
