/*
 * Checks that the list views keep their entries in step with the items while reusing entry nodes
 * and leaving the siblings in the column alone. Each test puts a list into the column, changes the
 * items and compares the texts found in the node tree by GetTexts with the expected order. The
 * factories Create and CreateOther count every entry they make, so the value of created shows
 * whether entries were reused.
 */
namespace Brindlefog.Tests;

public sealed class ListViewTests : IDisposable
{
    readonly TestStage stage = new();
    readonly Column column = new();
    int created;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Entries_are_reused_and_stay_in_order_between_the_siblings_of_the_list()
    {
        var list = new ListView<Entry, string>(Create);
        stage.Show(column);
        column.Children = [new Entry("first"), list, new Entry("last")];

        list.Setup(["a", "b", "c"]);
        Assert.Equal("first a b c last", GetTexts());
        var second = list.Entries[1];
        // Disturbs the order of the nodes, which the next Setup has to restore.
        list.Entries[2].MoveToFront();
        list.Setup(["x", "y"]);
        // The entry that showed "b" now shows "x": a reused entry is not tied to its former index.
        Assert.Same(second, list.Entries[0]);
        Assert.Equal("first x y last", GetTexts());
        list.Setup(["x", "y", "z", "z"]);
        Assert.Equal("first x y z z last", GetTexts());
        // Without reuse the three setups would have needed 3 + 2 + 4 = 9 entries. The siblings
        // "first" and "last" don't go through Create and are not counted.
        Assert.Equal(5, created);

        // Works after an entry was destroyed elsewhere.
        list.Entries[0].Destroy();
        list.Setup(["p", "q", "r"]);
        Assert.Equal("first p q r last", GetTexts());
        // Null empties the list like a sequence without items.
        list.Setup(null);
        Assert.Equal("first last", GetTexts());
    }

    [Fact]
    public void An_entry_is_reused_only_for_items_of_the_same_kind()
    {
        // The selector returns the factory for an item, and the factory determines the kind of the
        // entry.
        var list = new YetAnotherListView<string>(item => item.StartsWith('!') ? CreateOther : Create);
        stage.Show(column);
        column.Children = [list, new Entry("last")];

        list.Setup(["a", "b"]);
        // The entries of "a" and "b" serve "c" and "e", and only "!d" needs a new one, so three
        // are created in total.
        list.Setup(["c", "!d", "e"]);
        Assert.Equal("c (!d) e last", GetTexts());
        Assert.Equal(3, created);
        // Takes over the entry of "!d", as the other two are of the wrong kind.
        list.Setup(["!f"]);
        Assert.Equal("(!f) last", GetTexts());
        Assert.Equal(3, created);
    }

    [Fact]
    public void A_list_view_mirrors_every_change_of_its_observable_list()
    {
        var items = new ObservableList<string>(["a", "b"]);
        var list = new BetterListView<Entry, string>(Create);
        stage.Show(column);
        column.Children = [list, new Entry("last")];

        list.Setup(items);
        items.Insert(0, "c");
        items.Add("d");
        Assert.Equal("c a b d last", GetTexts());
        // Takes "c" out of c a b d and puts it back at index 2.
        items.Move(0, 2);
        Assert.Equal("a b c d last", GetTexts());
        items.Remove("a");
        items.Insert(1, "e");
        Assert.Equal("b e c d last", GetTexts());
        // One for each of a, b, c, d and e. The move created none.
        Assert.Equal(5, created);

        list.Setup(new ObservableList<string>(["f"]));
        // Changes the former list, which the view must no longer follow after the second Setup.
        items.Add("g");
        Assert.Equal("f last", GetTexts());
    }

    [Fact]
    public void FocusIndex_scrolls_the_list_to_the_matching_entry()
    {
        var list = new ListView<Entry, string>(Create);
        column.Add(list);
        var area = stage.Show(new ScrollArea { Size = new(400, 300), Content = column });
        list.Setup(Enumerable.Range(0, 50).Select(number => $"{number}"));
        // The numbers end at 49, so nothing matches and the result is false.
        Assert.False(list.FocusIndex(entry => entry.Text == "50"));
        Assert.True(list.FocusIndex(entry => entry.Text == "20"));
        stage.Wait(2);
        // Each entry is 100 high, so entry 20 ends at 2100. The area shows 300, and an offset of
        // 1800 puts that entry at its lower edge.
        Assert.Equal(21 * 100 - 300, area.Offset.Y, 1f);
    }

    string GetTexts() => string.Join(' ', column.FindDescendants<Entry>().Select(entry => entry.Text));

    Entry Create()
    {
        created++;
        return new();
    }

    Entry CreateOther()
    {
        created++;
        return new Other();
    }

    class Entry(string text = "") : Node, IDynamicScrollListEntry<string>
    {
        public string Text { get; private set; } = text;

        /// <summary>
        /// Always 100 by 100, whatever the width, so that scroll offsets can be calculated.
        /// </summary>
        protected override Vector2 MeasureContent(float width) => new(100);

        public virtual void Setup(string item) => Text = item;
    }

    sealed class Other : Entry
    {
        /// <summary>
        /// The parentheses make the kind of the entry visible in GetTexts.
        /// </summary>
        public override void Setup(string item) => base.Setup($"({item})");
    }
}
