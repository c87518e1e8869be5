namespace Brindlefog;

/// <summary>The minion in a mirror, and below it its artefact slots.</summary>
public sealed class Wardrobe : View<AvatarInventoryView.VM>
{
    const float ShelfTop = 324, ShelfStep = 180;

    static readonly Vector2 mirrorSize = new(480, 192);
    static readonly Vector2 reflectionSize = new(420, 420);

    readonly Func<AvatarArtefactSlotView> createSlot;
    readonly List<AvatarArtefactSlotView> slots = [];
    readonly Node mirror;
    FigureNode? reflection;

    /// <param name="createSlot">Creates a slot that is already connected to the screen's drag and drop.</param>
    public Wardrobe(Func<AvatarArtefactSlotView> createSlot)
    {
        this.createSlot = createSlot;
        Size = new(620, 914);
        Children =
        [
            new Image("minion/wardrobe") { PinnedTo = Anchors.Fill },
            (mirror = new Node { PinnedTo = Anchors.Top, Position = new(0, -102), Size = mirrorSize, ClipsChildren = true }),
        ];
        Observe(vm => ShowReflection(vm.Avatar.Name, vm.EvolutionLevel));
    }

    public override void Setup(AvatarInventoryView.VM viewModel)
    {
        base.Setup(viewModel);
        while (slots.Count < viewModel.AvatarArtefactViewModels.Count)
        {
            var slot = createSlot();
            slot.PinnedTo = Anchors.Top;
            slot.Position = new(0, -ShelfTop - ShelfStep * slots.Count);
            slots.Add(slot);
            Add(slot);
            slot.Equipped = Cheer;
        }
        for (var i = 0; i < slots.Count; i++)
            slots[i].Setup(viewModel.AvatarArtefactViewModels[i]);
    }

    void ShowReflection(string name, int evolutionLevel)
    {
        reflection = new FigureNode(Figures.Find(name, evolutionLevel)) { Size = reflectionSize, PinnedTo = Anchors.Top };
        // Centres the reflection on the eyes, a little below the middle of the mirror.
        var eyes = reflection.Figure.GetSlotPosition("eyes");
        eyes = reflection.Figure.Look.Fit(SKRect.Create(reflectionSize.X, reflectionSize.Y)).MapPoint(eyes);
        reflection.Position = new(reflectionSize.X / 2 - eyes.X, eyes.Y - .56f * mirrorSize.Y);
        mirror.Children = [reflection, new Image("minion/mirror-shine") { PinnedTo = Anchors.Fill }];
    }

    /// <summary>The reflection cheers when the minion puts something on.</summary>
    void Cheer()
    {
        reflection!.Figure.Play("cheer", loops: false);
        reflection.Figure.Queue("idle");
    }
}
