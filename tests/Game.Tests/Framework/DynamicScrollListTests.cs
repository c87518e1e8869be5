/*
 * Shows a virtual list 450 high with rows 100 high on a stage, and reads the text of its rows back
 * to tell which elements are in view. Source answers at once, or when a test calls Respond, so
 * answers can arrive late or in another order; Batches puts the real batch cache between list and
 * data. The list fills over several frames, so GetVisibleRange and GetSticky let it settle before
 * they look.
 */
namespace Brindlefog.Tests;

public sealed class DynamicScrollListTests : IDisposable
{
    readonly TestStage stage = new();
    readonly Node overlay = new();
    readonly DynamicScrollList<Row, string> list;
    /// <summary>
    /// Counts the calls of the row factory, which shows whether rows are reused while scrolling.
    /// </summary>
    int created;

    public DynamicScrollListTests() => list = stage.Show(new DynamicScrollList<Row, string>(() =>
    {
        created++;
        return new();
    })
    {
        Size = new(600, 450),
        LoadingOverlay = overlay,
    });

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Only_the_visible_rows_and_a_few_more_are_created_at_any_scroll_position()
    {
        list.Setup(new Source(100_000));
        Assert.Equal("0-4", GetVisibleRange());
        // A view of 450 shows four and a half rows, so five are visible from the index scrolled
        // to. Row 99,999 can't reach the upper edge because the content ends there, so the last
        // five are shown.
        foreach (var index in new[] { 3, 50_000, 99_999, 0 })
        {
            list.ScrollTo(index);
            stage.Step();
            Assert.Equal(index == 99_999 ? "99995-99999" : $"{index}-{index + 4}", GetVisibleRange());
        }
        // The middle of row 500 lies at 500.5 rows and half the view is 2.25 rows, so the view
        // starts at 498.25 and ends at 502.75.
        list.ScrollToCentered(500);
        Assert.Equal("498-502", GetVisibleRange());
        Assert.InRange(created, 5, 11);

        // The upper edge stays at 498.25 rows when the height changes. With 8.5 rows in view the
        // end is at 506.75, so rows are added below rather than on both sides.
        list.Height = 850;
        Assert.Equal("498-506", GetVisibleRange());
    }

    [Fact]
    public void Rows_appear_when_their_elements_are_loaded_and_never_show_one_of_another_index()
    {
        var source = new Source(1000) { IsSlow = true };
        list.Setup(source);
        // This answers the request for the count. The rows are requested after it, so they are
        // still pending when the overlay is checked.
        source.Respond();
        stage.Step();
        Assert.True(overlay.Active);
        Assert.Equal("", GetVisibleRange());

        // The player scrolls away before the first rows have arrived.
        list.ScrollTo(100);
        stage.Step();
        // Answers the requests for the first rows, which are out of view by now. Their text must
        // not turn up in rows that have since been assigned to index 100 and above.
        source.Respond(index => index < 50);
        Assert.Equal("", GetVisibleRange());
        source.Respond();
        Assert.Equal("100-104", GetVisibleRange());
        Assert.False(overlay.Active);

        // A short scroll requests only the new rows.
        source.RequestedIndexes.Clear();
        list.ScrollTo(102);
        Settle();
        // Rows 100 to 104 were visible and 105 and 106 had been loaded as spares. At 102 the view
        // ends at 106, so two new spares are needed.
        Assert.Equal([107, 108], source.RequestedIndexes);
    }

    /// <summary>
    /// With 40 elements left the view moves up to the last four and a half rows, 35 to 39. Two
    /// elements don't fill the view, so it starts at 0, and an empty list shows no row.
    /// </summary>
    [Theory]
    [InlineData(500, 40, "35-39")]
    [InlineData(500, 2, "0-1")]
    [InlineData(500, 0, "")]
    [InlineData(0, 0, "")]
    public void A_list_that_became_shorter_shows_its_new_end(int first, int length, string expected)
    {
        var source = new Source(1000);
        list.Setup(source, first);
        Assert.Equal($"{first}-{first + 4}", GetVisibleRange());
        source.Change(length);
        Assert.Equal(expected, GetVisibleRange());
    }

    [Fact]
    public void A_list_that_became_longer_keeps_its_scroll_position()
    {
        var source = new Source(100);
        list.Setup(source, 50);
        source.Change(200);
        Assert.Equal("50-54", GetVisibleRange());
    }

    [Fact]
    public void Replacing_the_data_source_removes_its_rows_at_once_and_unsubscribes_from_it()
    {
        var (old, slow) = (new Source(100), new Source(100) { Prefix = "new ", IsSlow = true });
        list.Setup(old);
        list.Setup(slow);
        Assert.Equal("", GetVisibleRange());
        Assert.Equal(0, old.SubscriberCount);
        // Answers the count first; the next frame requests the rows, and the second Respond
        // delivers them.
        slow.Respond();
        stage.Step();
        slow.Respond();
        stage.Step();
        Assert.Equal("new 0", list.GetEntryAt(0)?.Text);

        list.Destroy();
        stage.Step();
        Assert.Equal(0, slow.SubscriberCount);
    }

    [Fact]
    public void A_change_during_a_refresh_is_not_lost()
    {
        var source = new Source(100) { IsSlow = true };
        list.Setup(source);
        // Both changes arrive while the first refresh still waits for its count. The list must end
        // with two rows, however many refreshes it takes.
        source.Change(3);
        source.Change(2);
        source.Respond();
        stage.Step(2);
        // Affects later requests only. Those already pending still need the Respond below.
        source.IsSlow = false;
        source.Respond();
        Assert.Equal("0-1", GetVisibleRange());
    }

    [Fact]
    public void A_failed_request_hides_the_loading_overlay_and_the_next_refresh_fills_the_list()
    {
        // The failure is expected here and is looked up in stage.Failures below.
        stage.KeepsFailures = true;
        var source = new Source(100) { Failure = new IOException("away") };
        list.Setup(source);
        Assert.Equal("", GetVisibleRange());
        Assert.False(overlay.Active);
        Assert.NotEmpty(stage.Failures);

        source.Failure = null;
        // The count is the same as before; what matters is the event, which starts the next
        // refresh.
        source.Change(100);
        Assert.Equal("0-4", GetVisibleRange());
    }

    [Fact]
    public void A_missing_element_is_requested_again_once_at_first_and_then_every_few_seconds()
    {
        var source = new Source(100) { MissingIndex = 20 };
        list.Setup(source);
        Settle();
        list.ScrollTo(18);
        Settle();
        // GetVisibleRange would fail at the gap left by row 20, so the texts are compared
        // directly.
        Assert.Equal("18 19 21 22", string.Join(' ', GetVisibleRows().Select(row => row.Text)));
        // One refresh comes from Setup and one is the immediate retry for row 20. Later retries
        // are spaced out: 15 seconds add one more, the next finds the element, and after that 30
        // seconds add none.
        Assert.Equal(2, source.RefreshCount);

        stage.Wait(15);
        Assert.Equal(3, source.RefreshCount);
        source.MissingIndex = -1;
        stage.Wait(10);
        Assert.Equal("18-22", GetVisibleRange());
        stage.Wait(30);
        Assert.Equal(4, source.RefreshCount);
    }

    [Fact]
    public void A_list_loaded_in_batches_ends_at_its_last_element_even_if_the_server_counted_more()
    {
        var batches = new Batches { ReportedCount = 200, ActualCount = 130 };
        list.Setup(batches, 60);
        Assert.Equal("60-64", GetVisibleRange());
        // The cache learns from a short or empty batch that the list ends at 130, although 200
        // were reported. The view then moves back to the last five rows.
        list.ScrollTo(199);
        Assert.Equal("125-129", GetVisibleRange());

        // The scroll position is kept when another league has more players.
        (batches.ReportedCount, batches.ActualCount) = (300, 300);
        batches.ClearCache();
        Assert.Equal("125-129", GetVisibleRange());
        Assert.Equal(300, list.Count);
    }

    [Fact]
    public void The_sticky_row_stays_at_the_edge_where_it_scrolled_out_of_view()
    {
        var source = new Source(1000);
        list.Setup(source);
        // The index of the player's own row arrives late.
        list.UpdateStickyIndex(20);
        // The number is the height of the row's lower edge above that of the list. Row 20 lies
        // below the view, so it sticks to the lower edge at 0; at the upper edge it is 450 − 100 =
        // 350.
        Assert.Equal(("20", 0), GetSticky());
        list.ScrollTo(18);
        Settle();
        Assert.Null(list.StickyEntry);
        // Row 20 now touches the upper edge exactly, and the list already shows it as sticky
        // there.
        list.ScrollTo(20);
        Assert.Equal(("20", 350), GetSticky());

        list.UpdateStickyIndex(7);
        Assert.Equal(("7", 350), GetSticky());
        source.Prefix = "no. ";
        source.Change(1000);
        Assert.Equal(("no. 7", 350), GetSticky());
        // Beyond the end there is no element to show, but the index is kept: once the list has
        // 6000 elements, row 5000 appears at the lower edge.
        list.UpdateStickyIndex(5000);
        Assert.Null(list.StickyEntry);
        source.Change(6000);
        Assert.Equal(("no. 5000", 0), GetSticky());
        list.UpdateStickyIndex(-1);
        Assert.Null(list.StickyEntry);
    }

    /// <summary>On a slow machine the list fills three rows per frame.</summary>
    void Settle() => stage.Step(12);

    /// <summary>The text of the sticky row, and its distance from the lower edge.</summary>
    (string Text, float Bottom) GetSticky()
    {
        // Without settling, the row could still show the text or the place from before the last
        // change.
        Settle();
        var row = Assert.IsType<Row>(list.StickyEntry);
        return (row.Text, row.LocalToCanvas(row.Bounds.Min).Y - list.LocalToCanvas(list.Bounds.Min).Y);
    }

    /// <summary>The first and the last visible row. Fails if there is a gap between them.</summary>
    string GetVisibleRange()
    {
        Settle();
        var numbers = GetVisibleRows().Select(row => int.Parse(row.Text)).ToArray();
        // Without rows both sequences are empty. A visible row that has no element yet fails in
        // int.Parse above, so this also guards against blank rows.
        Assert.Equal(Enumerable.Range(numbers.FirstOrDefault(), numbers.Length), numbers);
        return numbers.Length == 0 ? "" : $"{numbers[0]}-{numbers[^1]}";
    }

    /// <summary>
    /// Y grows upwards, so descending order runs from the first row to the last. The bounds are
    /// strict: a row that just touches an edge of the list doesn't count as visible. At the start
    /// the top of row 4 is 50 above the lower edge and that of row 5 is 50 below it.
    /// </summary>
    IEnumerable<Row> GetVisibleRows() =>
        from row in list.FindDescendants<Row>()
        where row.IsVisibleInTree
        let top = list.CanvasToLocal(row.LocalToCanvas(row.Bounds.Max)).Y
        where top > list.Bounds.Min.Y && top - row.Size.Y < list.Bounds.Max.Y
        orderby top descending
        select row;

    sealed class Row : Node, IDynamicScrollListEntry<string>
    {
        public Row() => Height = 100;

        public string Text { get; private set; } = "";

        public void Setup(string item) => Text = item;
    }

    /// <summary>Responds one frame later, and may have fewer rows than it reports.</summary>
    sealed class Batches() : CachedBatchedDataProvider<string>(batchSize: 50, cacheLifeTime: -1, pufferSize: 1)
    {
        public int ReportedCount { get; set; }

        public int ActualCount { get; set; }

        protected override async Task<IReadOnlyList<string>> DownloadData(int startIndex, int amount)
        {
            await MainLoop.Current.NextFrame();
            // The clamp keeps the count from going negative, which Enumerable.Range rejects. With
            // 130 elements a batch from 100 gets 30 rows and one from 150 gets none.
            return [.. Enumerable.Range(startIndex, Math.Clamp(ActualCount - startIndex, 0, amount)).Select(index => $"{index}")];
        }

        protected override async Task<int> getTotalElementCount()
        {
            await MainLoop.Current.NextFrame();
            return ReportedCount;
        }

        protected override void OnDispose(string element) { }
    }

    sealed class Source(int count) : IListDataProvider<string>
    {
        /// <summary>
        /// Requests not yet answered, in the order they were made. The index −1 marks a request for
        /// the count.
        /// </summary>
        readonly List<(int Index, TaskCompletionSource Pending)> pending = [];
        /// <summary>
        /// Starts with the constructor argument of the same name and hides it in the methods, so
        /// Change and GetTotalElementCount use this field.
        /// </summary>
        int count = count;

        public event Action? DataHasChanged;

        public bool IsSlow { get; set; }

        public Exception? Failure { get; set; }

        public int MissingIndex { get; set; } = -1;

        public string Prefix { get; set; } = "";

        public List<int> RequestedIndexes { get; } = [];

        /// <summary>Each refresh of the list asks once for the number of elements.</summary>
        public int RefreshCount { get; private set; }

        public int SubscriberCount => DataHasChanged?.GetInvocationList().Length ?? 0;

        /// <summary>
        /// The request is recorded before the wait, but MissingIndex and Prefix are read after it.
        /// A slow answer therefore carries the state at the time of Respond.
        /// </summary>
        public async Task<string?> Get(int index)
        {
            RequestedIndexes.Add(index);
            await Wait(index);
            return index == MissingIndex ? null : $"{Prefix}{index}";
        }

        public async Task<int> GetTotalElementCount()
        {
            RefreshCount++;
            await Wait(-1);
            return count;
        }

        public void Change(int newCount)
        {
            count = newCount;
            DataHasChanged?.Invoke();
        }

        public void Respond(Func<int, bool>? filter = null)
        {
            // Works on a copy, because completing a request can make the list ask for more at
            // once, which adds to pending. Such new requests wait for the next Respond.
            foreach (var request in pending.Where(request => filter?.Invoke(request.Index) ?? true).ToArray())
            {
                pending.Remove(request);
                request.Pending.SetResult();
            }
        }

        Task Wait(int index)
        {
            // A failure comes before slowness, so a failing source answers at once even if it is
            // slow.
            if (Failure is { } failure)
                return Task.FromException(failure);
            if (!IsSlow)
                return Task.CompletedTask;
            var request = new TaskCompletionSource();
            pending.Add((index, request));
            return request.Task;
        }
    }
}
