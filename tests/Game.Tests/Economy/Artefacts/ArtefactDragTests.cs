using Gallery;

namespace Brindlefog.Tests;

/// <summary>The minion wears a and b, its third slot is locked, and the list holds c to z.</summary>
public sealed class ArtefactDragTests : IDisposable
{
    const string AtFirst = "ab#|cdefghijklmnopqrstuvwxyz";

    readonly TestStage stage = new() { DrawsFrames = false };
    readonly SampleShell shell = new();
    readonly IAvatar avatar;
    readonly List<Artefact> all = [];
    readonly Node shown;

    public ArtefactDragTests()
    {
        var features = shell.Features;
        features.Avatars.GainSpecificShard(0, 300);
        avatar = features.Avatars.AllAvatars[0];
        for (var seed = 0; seed < 26; seed++)
            features.Artefacts.GainArtefact(features.Artefacts.GenerateArtefact(seed, Rarity.Rare)!);
        all.AddRange(features.Artefacts.AllArtefacts);
        foreach (var (slot, artefact) in avatar.ArtefactSlots.Take(2).Zip(all))
        {
            slot.Unlock();
            features.Artefacts.AddToSlot(artefact, slot);
        }
        shown = stage.Show(shell.Show(shell.Home(), shell.Details(avatar, AvatarDetailedView.Tab.Artefacts)));
        stage.Wait(.5);
    }

    [Theory]
    // From the list.
    [InlineData("c", "a", "cb#|defghijklmnopqrstuvwxyza")]
    [InlineData("c", "the shut slot", AtFirst)]
    [InlineData("c", "d", AtFirst)]
    [InlineData("c", "outside", AtFirst)]
    // From a slot.
    [InlineData("a", "b", "ba#|cdefghijklmnopqrstuvwxyz")]
    [InlineData("a", "a", AtFirst)]
    [InlineData("a", "the shut slot", AtFirst)]
    [InlineData("a", "d", "-b#|cdefghijklmnopqrstuvwxyza")]
    [InlineData("a", "outside", AtFirst)]
    public void Dropping_an_artefact_equips_swaps_or_removes_it_and_elsewhere_changes_nothing(string dragged, string target, string places)
    {
        DragTo(dragged, target);
        stage.Release();

        AssertAtRest(places);
    }

    [Fact]
    public void An_artefact_can_be_dropped_into_an_empty_slot()
    {
        DragTo("a", "d");
        stage.Release();
        stage.Wait(.5);

        DragTo("c", "the first slot");
        stage.Release();

        AssertAtRest("cb#|defghijklmnopqrstuvwxyza");
    }

    [Theory]
    [InlineData("c", "the way back")]
    [InlineData("a", "the way back")]
    [InlineData("c", "a lost pointer")]
    [InlineData("a", "a lost pointer")]
    [InlineData("c", "another tab")]
    public void An_interrupted_drag_changes_nothing(string dragged, string end)
    {
        DragTo(dragged, "b");

        if (end == "the way back")
            stage.PressKey(Key.Escape);
        else if (end == "another tab")
            shell.Views.GetFromStack<AvatarDetailedView.VM>()!.ShowStats();
        else
            stage.SendInput(new PointerCanceled());
        stage.Wait(.5);
        stage.Release();

        AssertAtRest(AtFirst);
    }

    [Fact]
    public void Dragging_an_artefact_vertically_scrolls_the_list_instead()
    {
        var list = shown.FindDescendants<ArmouryView>().Single().FindDescendants<ScrollArea>().Single();
        var card = Card("g");

        stage.Drag(card.CanvasCenter, card.CanvasCenter + new Vector2(0, 60), card.CanvasCenter + new Vector2(0, 300));

        Assert.Empty(shown.FindDescendants<DragPreview>());
        stage.Release();
        Assert.True(list.Offset.Y > 0);
        AssertAtRest(AtFirst);
    }

    public void Dispose() => stage.Dispose();

    void DragTo(string dragged, string target)
    {
        var from = Card(dragged).CanvasCenter;
        stage.Drag(from, from - new Vector2(60, 0), PlaceOf(target));
        Assert.Single(shown.FindDescendants<DragPreview>());
    }

    Vector2 PlaceOf(string target)
    {
        var slots = shown.FindDescendants<AvatarArtefactSlotView>().ToArray();
        return target switch
        {
            "outside" => new(900, 1040),
            "the first slot" => slots[0].CanvasCenter,
            "the shut slot" => slots[2].CanvasCenter,
            _ => Card(target).CanvasCenter,
        };
    }

    ArmouryArtefactListItemView Card(string name) => shown.FindDescendants<ArmouryArtefactListItemView>(onlyActive: true)
        .First(card => card.ViewModel.Artefact == all[name[0] - 'a']);

    /// <summary>The slots, a bar and the list. No dragged copy or gap may be left, and every card must be visible.</summary>
    void AssertAtRest(string places)
    {
        stage.Wait(.5);
        var worn = avatar.ArtefactSlots.Select(slot => slot.LockType != ArtefactSlot.Type.Unlocked ? '#' : slot.Artefact is { } artefact ? Name(artefact) : '-');
        Assert.Equal(places, $"{string.Concat(worn)}|{string.Concat(shell.Features.Artefacts.AllArtefacts.Select(Name))}");
        Assert.Empty(shown.FindDescendants<DragPreview>());
        Assert.DoesNotContain(shown.FindDescendants<DragPlaceholder>(), gap => gap.Active);
    }

    char Name(Artefact artefact) => (char)('a' + all.IndexOf(artefact));
}
