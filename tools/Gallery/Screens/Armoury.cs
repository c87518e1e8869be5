/*
 * Shows the overview of artefacts on its own in a panel, without the home screen behind it.
 * Subclasses can override Fill to change which artefacts the player has.
 */
namespace Gallery;

/// <summary>All artefacts, worn or not.</summary>
class Armoury() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        var features = shell.Features;
        SampleMinions.All(features);
        Fill(features);
        var view = new ArtefactOverview { Grow = 1 };
        var armoury = new ArmouryView.VM(features.Artefacts, features.Currencies, shell.Views);
        // Details opened from here share one armoury model.
        var model = new ArtefactOverview.VM(features.Avatars, features.Artefacts, features.Currencies, avatar => new(features.Avatars, avatar, features.Artefacts, armoury, features.Currencies, shell.Views), shell.Views);
        // The view is placed directly into the panel instead of through shell.Show, so its model
        // is resumed by hand.
        model.Resume();
        view.Setup(model);
        return new Stack(new Edges(28, 120, 28, 28)) { PinnedTo = Anchors.Fill, Children = [new Panel { Padding = new(18), Children = [view] }] };
    }

    protected virtual void Fill(Features features) => SampleArtefacts.Fill(features);
}
