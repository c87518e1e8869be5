/*
 * Drags artefact cards on the real minion screen by simulated pointer input and checks where
 * everything ends up. The constructor fills a sample game with 26 artefacts, puts on the first two
 * and shows the screen. A test then usually calls DragTo, ends the drag in some way and hands
 * AssertPlaces the expected layout as a string. The letters in it come from the list all, which is
 * filled once and keeps its order while the game moves artefacts around.
 */
using Gallery;

namespace Brindlefog.Tests;

/// <summary>The minion wears a and b, its third slot is locked, and the list holds c to z.</summary>
public sealed class ArtefactDragTests : IDisposable
{
    /// <summary>
    /// One character per slot, then the bar, then the inventory in order. A hash is a slot that
    /// isn't unlocked, a dash an unlocked but empty one.
    /// </summary>
    const string Initial = "ab#|cdefghijklmnopqrstuvwxyz";

    readonly TestStage stage = new() { DrawsFrames = false };
    readonly SampleShell shell = new();
    readonly IAvatar avatar;
    readonly List<Artefact> all = [];
    readonly Node screen;

    public ArtefactDragTests()
    {
        var features = shell.Features;
        features.Avatars.GainSpecificShard(0, 300);
        avatar = features.Avatars.AllAvatars[0];
        for (var seed = 0; seed < 26; seed++)
            features.Artefacts.GainArtefact(features.Artefacts.GenerateArtefact(seed, Rarity.Rare)!);
        // Copied before anything is put on, so that index 0 stays a and index 25 stays z even
        // after AllArtefacts has changed.
        all.AddRange(features.Artefacts.AllArtefacts);
        foreach (var (slot, artefact) in avatar.ArtefactSlots.Take(2).Zip(all))
        {
            // Has to come before AddToSlot, which leaves the artefact in the inventory if the slot
            // is locked.
            slot.Unlock();
            features.Artefacts.AddToSlot(artefact, slot);
        }
        screen = stage.Show(shell.Show(shell.Home(), shell.Details(avatar, AvatarDetailedView.Tab.Artefacts)));
        stage.Wait(.5);
    }

    /// <summary>
    /// An artefact that leaves a slot goes to the end of the list, not back to its old place: c
    /// dropped on a gives cb# and a list from d to z followed by a.
    /// </summary>
    [Theory]
    // From the list.
    [InlineData("c", "a", "cb#|defghijklmnopqrstuvwxyza")]
    [InlineData("c", "the locked slot", Initial)]
    [InlineData("c", "d", Initial)]
    [InlineData("c", "outside", Initial)]
    // From a slot.
    [InlineData("a", "b", "ba#|cdefghijklmnopqrstuvwxyz")]
    [InlineData("a", "a", Initial)]
    [InlineData("a", "the locked slot", Initial)]
    [InlineData("a", "d", "-b#|cdefghijklmnopqrstuvwxyza")]
    [InlineData("a", "outside", Initial)]
    public void Dropping_an_artefact_equips_swaps_or_removes_it_and_elsewhere_changes_nothing(string dragged, string target, string places)
    {
        DragTo(dragged, target);
        stage.Release();

        AssertPlaces(places);
    }

    [Fact]
    public void An_artefact_can_be_dropped_into_an_empty_slot()
    {
        // Empties the first slot, so the list now ends with a. The second drag then finds no card
        // there and needs the slot itself as its target.
        DragTo("a", "d");
        stage.Release();
        stage.Wait(.5);

        DragTo("c", "the first slot");
        stage.Release();

        AssertPlaces("cb#|defghijklmnopqrstuvwxyza");
    }

    [Theory]
    [InlineData("c", "Escape")]
    [InlineData("a", "Escape")]
    [InlineData("c", "a cancelled pointer")]
    [InlineData("a", "a cancelled pointer")]
    [InlineData("c", "another tab")]
    public void An_interrupted_drag_changes_nothing(string dragged, string end)
    {
        // The pointer rests over b, where a release would swap the two. Only the interruption can
        // therefore keep the layout unchanged.
        DragTo(dragged, "b");

        if (end == "Escape")
            stage.PressKey(Key.Escape);
        else if (end == "another tab")
            shell.Views.GetFromStack<AvatarDetailedView.VM>()!.ShowStats();
        else
            stage.SendInput(new PointerCanceled());
        stage.Wait(.5);
        // The button comes up after the drag has already ended, and this late release must not
        // drop anything either.
        stage.Release();

        AssertPlaces(Initial);
    }

    [Fact]
    public void Dragging_an_artefact_vertically_scrolls_the_list_instead()
    {
        var list = screen.FindDescendants<ArmouryView>().Single().FindDescendants<ScrollArea>().Single();
        var card = GetCard("g");

        // The first movement is purely vertical, which decides for scrolling, so no preview of the
        // card may appear.
        stage.Drag(card.CanvasCenter, card.CanvasCenter + new Vector2(0, 60), card.CanvasCenter + new Vector2(0, 300));

        Assert.Empty(screen.FindDescendants<DragPreview>());
        stage.Release();
        Assert.True(list.Offset.Y > 0);
        AssertPlaces(Initial);
    }

    [Fact]
    public void An_artefact_put_on_while_the_drawer_still_falls_does_not_displace_the_drawer()
    {
        var slot = avatar.ArtefactSlots.Last();
        var drawer = screen.FindDescendants<AvatarArtefactSlotView>().Last().FindDescendants<Image>().First();
        var place = drawer.Position;

        // The third slot is still locked, so it is acquired first and then unlocked, which sets
        // the drawer in motion.
        slot.Aquire();
        slot.Unlock();
        stage.Wait(.3);
        // Proves that the drawer is still moving at this moment. Otherwise the artefact would be
        // put on after the animation and the test would show nothing.
        Assert.NotEqual(place, drawer.Position);
        shell.Features.Artefacts.AddToSlot(all[2], slot);
        stage.Wait(2);

        // The drawer must end up hidden and back at its starting position, although the artefact
        // arrived in mid-fall.
        Assert.Equal((false, place), (drawer.Active, drawer.Position));
    }

    public void Dispose() => stage.Dispose();

    void DragTo(string dragged, string target)
    {
        var from = GetCard(dragged).CanvasCenter;
        // Sideways first, because a vertical drag scrolls the list.
        stage.Drag(from, from - new Vector2(60, 0), PositionOf(target));
        Assert.Single(screen.FindDescendants<DragPreview>());
    }

    /// <summary>
    /// Names other than the three special ones are letters and lead to the card of that artefact,
    /// wherever it is. An empty or locked slot has no card and needs a name of its own.
    /// </summary>
    Vector2 PositionOf(string target)
    {
        var slots = screen.FindDescendants<AvatarArtefactSlotView>().ToArray();
        return target switch
        {
            "outside" => new(900, 1040),
            "the first slot" => slots[0].CanvasCenter,
            "the locked slot" => slots[2].CanvasCenter,
            _ => GetCard(target).CanvasCenter,
        };
    }

    /// <summary>
    /// Looks among slots and list alike and compares artefacts, not positions, so a card is found
    /// after it has moved. First throws if the artefact has no active card.
    /// </summary>
    ArmouryArtefactListItemView GetCard(string name) => screen.FindDescendants<ArmouryArtefactListItemView>(onlyActive: true)
        .First(card => card.ViewModel.Artefact == all[name[0] - 'a']);

    /// <summary>The slots, a bar and the list. No dragged copy or gap may be left, and every card must be visible.</summary>
    void AssertPlaces(string places)
    {
        // Lets the animations after a drop finish, since previews and gaps may exist until then.
        stage.Wait(.5);
        var worn = avatar.ArtefactSlots.Select(slot =>
            slot.LockType != ArtefactSlot.Type.Unlocked ? '#' : slot.Artefact is { } artefact ? GetLetter(artefact) : '-');
        Assert.Equal(places, $"{string.Concat(worn)}|{string.Concat(shell.Features.Artefacts.AllArtefacts.Select(GetLetter))}");
        Assert.Empty(screen.FindDescendants<DragPreview>());
        Assert.DoesNotContain(screen.FindDescendants<DragPlaceholder>(), gap => gap.Active);
    }

    char GetLetter(Artefact artefact) => (char)('a' + all.IndexOf(artefact));
}
