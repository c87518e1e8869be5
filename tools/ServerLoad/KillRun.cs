namespace ServerLoad;

/// <summary>
/// Kills the server again and again while players save, and checks that every save that it had confirmed is still there. A request without
/// a response may have been handled or not. If it is sent again, it must count once.
/// </summary>
public static class KillRun
{
    const int Players = 8;

    /// <returns>Number of confirmed saves.</returns>
    /// <exception cref="InvalidOperationException">A confirmed save is gone, or a repeated one wasn't stored.</exception>
    public static async Task<int> Repeat(int times)
    {
        var folder = DataFolder.CreateTemporary().Path;
        var random = new Random(times);
        var confirmed = 0;
        using var http = new HttpClient();
        var players = new List<SavingPlayer>();
        for (var round = 0; round <= times; round++)
        {
            using var server = await ServerProcess.Start(folder);
            while (players.Count < Players)
                players.Add(await SavingPlayer.Create(http, server.Address));
            foreach (var saver in players)
                await saver.CheckAfterRestart(server.Address);
            if (round == times)
                break;

            var saving = players.Select(saver => saver.SaveUntilKilled()).ToList();
            await Task.Delay(random.Next(5, 150));
            server.Kill();
            confirmed += (await Task.WhenAll(saving)).Sum();
        }
        return confirmed;
    }

    sealed class SavingPlayer(Player player)
    {
        /// <summary>Makes the save so large that it takes many pages of the database.</summary>
        static readonly string padding = new('x', 20_000);

        int lastConfirmed;
        int? pending;

        public static async Task<SavingPlayer> Create(HttpClient http, string address)
        {
            var player = new Player(http, address);
            await player.Register();
            await player.LogIn();
            var saver = new SavingPlayer(player);
            await saver.Save(0);
            return saver;
        }

        public async Task<int> SaveUntilKilled()
        {
            for (var count = 0; ; count++)
            {
                pending = lastConfirmed + 1;
                try
                {
                    await Save(lastConfirmed + 1);
                }
                catch (Exception exception) when (exception is HttpRequestException or IOException)
                {
                    return count;
                }
                lastConfirmed++;
                pending = null;
            }
        }

        public async Task CheckAfterRestart(string address)
        {
            player.Address = address;
            var stored = await Load();
            if (stored != lastConfirmed && stored != pending)
                throw new InvalidOperationException($"Save {lastConfirmed} was confirmed, but after the restart the server has {stored}.");
            if (pending is not { } number)
                return;

            await Save(number);
            if (await Load() != number)
                throw new InvalidOperationException($"Save {number} was sent again, but wasn't stored.");
            (lastConfirmed, pending) = (number, null);
        }

        async Task Save(int number)
        {
            var body = $$$"""{"data":{"number":{{{number}}},"padding":"{{{padding}}}"}}""";
            var reply = await player.Post("/client-data", body, $"save {number}");
            if (reply.Status != 200)
                throw new InvalidOperationException($"The server rejected save {number}: {reply.Text}");
        }

        async Task<int> Load() => (await player.Get("/client-data")).Body.GetProperty("data").GetProperty("number").GetInt32();
    }
}
