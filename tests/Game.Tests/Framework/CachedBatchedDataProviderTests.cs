/*
 * Tests the batch cache through Ranking, a fake server whose rows are made of a name and their
 * index. Delayed work goes on only while Await or Advance turns the main loop, so a test decides
 * what is still pending when it changes the server or clears the cache. Loads and Released record
 * what the cache asked for and what it gave up.
 */
namespace Brindlefog.Tests;

public sealed class CachedBatchedDataProviderTests : IDisposable
{
    readonly MainLoop loop = new();
    readonly Ranking ranking = new();

    public void Dispose() => loop.Dispose();

    [Fact]
    public void Each_batch_is_loaded_once_and_the_next_one_ahead_in_the_direction_of_scrolling()
    {
        // Rows 120 and 121 share the batch 100 to 149, so the second needs no load of its own.
        // 150+50 is the load ahead, and 50+50 is missing because the jump skipped it.
        Assert.Equal("row 0", Await(ranking.Get(0)));
        Assert.Equal("row 120", Await(ranking.Get(120)));
        Assert.Equal("row 121", Await(ranking.Get(121)));
        Advance(2);
        Assert.Equal(["0+50", "100+50", "150+50"], ranking.Loads);
        Assert.Null(Await(ranking.Get(-1)));
        Assert.Null(Await(ranking.Get(1000)));
    }

    [Fact]
    public void Simultaneous_requests_for_rows_of_one_batch_load_it_once()
    {
        ranking.DelayFrames = 3;
        var third = ranking.Get(3);
        var seventh = ranking.Get(7);
        Assert.Equal(("row 3", "row 7"), (Await(third), Await(seventh)));
        Assert.Single(ranking.Loads, "0+50");
    }

    [Fact]
    public void Elements_that_arrive_after_the_cache_was_cleared_are_released_and_requested_again()
    {
        Await(ranking.Get(0));
        ranking.DelayFrames = 5;
        // This load has already noted the name "row" when the cache is cleared. Its late result
        // must be released, while the same pending task goes on to deliver "new 60" from a second
        // load.
        var pending = ranking.Get(60);
        Advance(2);
        ranking.Name = "new";
        ranking.Count = 70;
        ranking.ClearCache();
        Assert.Equal("new 60", Await(pending));
        Advance(10);
        Assert.Contains("row 60", ranking.Released);
        Assert.Equal(70, Await(ranking.GetTotalElementCount()));
    }

    [Fact]
    public void Clearing_the_cache_while_it_is_being_cleared_starts_over()
    {
        Await(ranking.Get(0));
        ranking.DelayFrames = 5;
        ranking.Count = 100;
        ranking.ClearCache();
        // After two of five frames the first clearing still waits for a count that was read as
        // 100. The second must discard it, or the list would end at 100.
        Advance(2);
        ranking.Count = 200;
        ranking.ClearCache();
        Advance(20);
        Assert.Equal(200, Await(ranking.GetTotalElementCount()));
    }

    [Fact]
    public void A_batch_with_fewer_rows_than_requested_ends_the_list_and_raises_DataHasChanged_once()
    {
        Await(ranking.Get(0));
        var changes = 0;
        ranking.DataHasChanged += () => changes++;
        ranking.ActualCount = 120;
        // Rows 110 and 130 wait for the same batch, which brings 100 to 119 only. One gets its
        // row, the other null, and the event is raised once for both.
        var beyondEnd = ranking.Get(130);
        Assert.Equal("row 110", Await(ranking.Get(110)));
        Assert.Null(Await(beyondEnd));
        Assert.Equal((120, 1), (Await(ranking.GetTotalElementCount()), changes));
    }

    [Fact]
    public void No_batch_is_loaded_ahead_beyond_the_end_of_a_list_that_became_shorter()
    {
        var eager = new Ranking(batchesAhead: 2);
        Await(eager.Get(0));
        eager.ActualCount = 120;
        // The batch from 50 is full, but the one from 100 has 20 rows. That shows the end, so the
        // second batch ahead, 150+50, must not be requested.
        Await(eager.Get(60));
        Advance(10);
        Assert.Equal(["0+50", "50+50", "100+50"], eager.Loads);
    }

    [Fact]
    public void An_empty_batch_is_requested_again_if_the_server_still_reports_the_same_count()
    {
        Await(ranking.Get(0));
        // The reported count stays 1000, so an empty batch doesn't prove that the list has ended.
        // It must not be kept as the answer for row 60.
        ranking.ActualCount = 0;
        Assert.Null(Await(ranking.Get(60)));
        ranking.ActualCount = null;
        Assert.Equal("row 60", Await(ranking.Get(60)));
    }

    [Fact]
    public void A_failed_load_throws_in_its_caller_and_the_next_request_loads_again()
    {
        Await(ranking.Get(0));
        ranking.Fails = true;
        Assert.Throws<IOException>(() => Await(ranking.Get(60)));
        ranking.Fails = false;
        Assert.Equal("row 60", Await(ranking.Get(60)));
    }

    void Advance(int frames)
    {
        for (var i = 0; i < frames; i++)
            loop.Advance(0.02);
    }

    /// <summary>
    /// Turns the loop for at most 100 frames, so a task that hangs fails the test instead of
    /// blocking it. GetResult rethrows the original exception, not an AggregateException, which
    /// Assert.Throws needs.
    /// </summary>
    T Await<T>(Task<T> task)
    {
        for (var i = 0; i < 100 && !task.IsCompleted; i++)
            loop.Advance(0.02);
        Assert.True(task.IsCompleted, "The task isn't completed after 100 frames.");
        return task.GetAwaiter().GetResult();
    }

    sealed class Ranking(int batchesAhead = 1) : CachedBatchedDataProvider<string>(batchSize: 50, cacheLifeTime: -1, batchesAhead)
    {
        public string Name = "row";
        public int Count = 1000;

        /// <summary>How many elements the server really has; null for as many as it reports.</summary>
        public int? ActualCount;
        public int DelayFrames;
        public bool Fails;
        public List<string> Loads = [];
        public List<string> Released = [];

        protected override async Task<IReadOnlyList<string>> DownloadData(int startIndex, int amount)
        {
            // Name and end are read before the delay, as a server answers with its state at the
            // time of the request. Fails is read after it.
            var (name, end) = (Name, ActualCount ?? Count);
            Loads.Add($"{startIndex}+{amount}");
            await WaitFrames();
            if (Fails)
                throw new IOException("away");
            return [.. Enumerable.Range(startIndex, amount).Where(i => i < end).Select(i => $"{name} {i}")];
        }

        protected override async Task<int> getTotalElementCount()
        {
            var count = Count;
            await WaitFrames();
            return count;
        }

        protected override void OnDispose(string element) => Released.Add(element);

        async Task WaitFrames()
        {
            for (var i = 0; i < DelayFrames; i++)
                await MainLoop.Current.NextFrame();
        }
    }
}
