namespace ServerLoad;

/// <summary>
/// Kills the server again and again while players save, and checks that everything answered is still there. A pending request may have
/// been handled or not. Sent again, it must count once.
/// </summary>
public static class KillRun
{
    const int Players = 8;

    /// <returns>Number of answered writes.</returns>
    /// <exception cref="InvalidOperationException">An answered write is gone, or a repeated one happened twice.</exception>
    public static async Task<int> Repeat(int times)
    {
        var folder = DataFolder.CreateTemporary().Path;
        var random = new Random(times);
        var answered = 0;
        using var http = new HttpClient();
        var savers = new List<Saver>();
        for (var round = 0; round <= times; round++)
        {
            using var server = await ServerProcess.Start(folder);
            while (savers.Count < Players)
                savers.Add(await Saver.Create(http, server.Address));
            foreach (var saver in savers)
                await saver.CheckAfterRestart(server.Address);
            if (round == times)
                break;

            var saving = savers.Select(saver => saver.SaveUntilKilled()).ToList();
            await Task.Delay(random.Next(5, 150));
            server.Kill();
            answered += (await Task.WhenAll(saving)).Sum();
        }
        return answered;
    }

    sealed class Saver(Player player)
    {
        /// <summary>So large that a write touches many pages of the database.</summary>
        static readonly string ballast = new('x', 20_000);

        int last;
        int? underWay;

        public static async Task<Saver> Create(HttpClient http, string address)
        {
            var player = new Player(http, address);
            await player.Register();
            await player.LogIn();
            var saver = new Saver(player);
            await saver.Save(0);
            return saver;
        }

        public async Task<int> SaveUntilKilled()
        {
            for (var count = 0; ; count++)
            {
                underWay = last + 1;
                try
                {
                    await Save(last + 1);
                }
                catch (Exception exception) when (exception is HttpRequestException or IOException)
                {
                    return count;
                }
                last++;
                underWay = null;
            }
        }

        public async Task CheckAfterRestart(string address)
        {
            player.Address = address;
            var stored = await Load();
            if (stored != last && stored != underWay)
                throw new InvalidOperationException($"Save {last} was confirmed, but after the restart the server has {stored}.");
            if (underWay is not { } number)
                return;

            await Save(number);
            if (await Load() != number)
                throw new InvalidOperationException($"Save {number} was sent again, but wasn't stored.");
            (last, underWay) = (number, null);
        }

        async Task Save(int number)
        {
            var reply = await player.Post("/client-data", $$$"""{"data":{"number":{{{number}}},"ballast":"{{{ballast}}}"}}""", $"save {number}");
            if (reply.Status != 200)
                throw new InvalidOperationException($"Save {number} was refused: {reply.Text}");
        }

        async Task<int> Load() => (await player.Get("/client-data")).Body.GetProperty("data").GetProperty("number").GetInt32();
    }
}
