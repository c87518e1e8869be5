using Brindlefog.Server;

namespace SaveKill;

/// <summary>
/// Plays one account on several computers in turn, over connections that lose responses or break, and leaves each computer in a random way.
/// Nothing that was saved may get lost unless the player chose so. The game should only ask him if both saves have something that the other
/// lacks.
/// </summary>
public static class ComputersRun
{
    const int Visits = 8;

    /// <param name="times">Number of accounts.</param>
    /// <param name="computers">Number of computers for each account.</param>
    /// <returns>How often the player had to choose between two saves, and how often that was necessary.</returns>
    /// <exception cref="InvalidOperationException">Something was lost without a question.</exception>
    public static async Task<(int Questions, int Justified)> Repeat(int times, int computers)
    {
        Log.ToConsole = false;
        var folder = DataFolder.CreateTemporary().Path;
        await using var server = await GameServer.Start(new GameServerOptions
        {
            DataFolder = Path.Combine(folder, "server"),
            ContentFolder = Path.Combine(AppContext.BaseDirectory, "content"),
            SignUpsAtOnce = int.MaxValue,
        });
        var (questions, justifiedQuestions) = (0, 0);
        await Parallel.ForAsync(0, times, async (number, _) =>
        {
            var result = await new Account(server.Address, Path.Combine(folder, $"{number}"), computers, new Random(number)).Play();
            Interlocked.Add(ref questions, result.Questions);
            Interlocked.Add(ref justifiedQuestions, result.Justified);
        });
        return (questions, justifiedQuestions);
    }

    sealed class Account
    {
        readonly Random random;
        readonly HomeComputer[] computers;
        readonly PalomirBackend backend;
        readonly string[] folders;
        /// <summary>All actions that were in a save at some time.</summary>
        readonly HashSet<int> saved = [];
        /// <summary>Actions that were lost because the player chose the other save.</summary>
        readonly HashSet<int> discarded = [];
        readonly List<string> events = [];
        string id = "";
        int questions;
        int justifiedQuestions;

        public Account(string server, string folder, int count, Random random)
        {
            this.random = random;
            backend = new(server, clock: new LongTimeoutClock());
            folders = [.. Enumerable.Range(0, count).Select(number => Path.Combine(folder, $"computer{number}"))];
            computers = [.. folders.Select(computerFolder => new HomeComputer(server, computerFolder, Choose))];
        }

        public async Task<(int Questions, int Justified)> Play()
        {
            await CreateAccount();
            for (var (visit, action) = (0, 1000); visit < Visits; visit++)
            {
                var computer = computers[random.Next(computers.Length)];
                events.Add($"at {Array.IndexOf(computers, computer)}");
                await computer.SitDown();
                computer.Fault = (ConnectionFault)random.Next(3);
                for (var remaining = random.Next(4); remaining > 0; remaining--)
                {
                    computer.Play(action++);
                    if (random.Next(2) == 0)
                        await Task.WhenAll(computers.Select(other => other.Sync()));
                    await computer.RestartIfSuperseded();
                }
                var exitKind = (ExitKind)random.Next(5);
                events.Add($"{exitKind}, {computer.Fault}");
                await computer.Leave(exitKind);
                await RecordSaves();
            }

            // The player visits each computer twice more, without faults, so that all saves reach the server.
            foreach (var computer in computers.Concat(computers))
            {
                computer.Fault = ConnectionFault.None;
                await computer.SitDown();
                await computer.Leave(ExitKind.Closed);
            }
            var lost = saved.Except(discarded).Except(await LoadFromServer()).ToList();
            return lost.Count == 0
                ? (questions, justifiedQuestions)
                : throw new InvalidOperationException($"{string.Join("; ", events)}: the actions {string.Join(", ", lost)} were lost.");
        }

        async Task CreateAccount()
        {
            var account = await backend.CreateUser("English");
            id = account.Id!;
            await backend.Login(id, account.Pin!);
            foreach (var folder in folders.Select(path => new DataFolder(path)))
                new ProfileInformation(folder, new Preferences(folder), new DeviceKey(folder)).Set(id, account.Pin!);
        }

        /// <summary>Chooses one of two saves at random.</summary>
        /// <returns>True for the server's.</returns>
        async Task<bool> Choose(string folder, StartupQuestion question)
        {
            if (question.Title != LC.POPUP_SAVE_DIFFERENCE_TITLE)
                throw new InvalidOperationException($"{string.Join("; ", events)}: the game asked an unexpected question: {question.Title}");
            var (local, remote) = (await LoadFromFile(folder), await LoadFromServer());
            var takesRemote = random.Next(2) == 0;
            questions++;
            if (local.Except(remote).Any() && remote.Except(local).Any())
                justifiedQuestions++;
            discarded.UnionWith(takesRemote ? local.Except(remote) : remote.Except(local));
            events.Add(takesRemote ? "takes the server's save" : "takes the save of this computer");
            return takesRemote;
        }

        async Task RecordSaves()
        {
            saved.UnionWith(await LoadFromServer());
            foreach (var folder in folders)
                saved.UnionWith(await LoadFromFile(folder));
        }

        async Task<List<int>> LoadFromServer() => (await backend.LoadGameData()).Data!.Profile.UnlockedProfilePictures;

        async Task<List<int>> LoadFromFile(string path)
        {
            var folder = new DataFolder(path);
            return (await new SaveFiles(folder, new DeviceKey(folder)).Read(id)).Game?.Profile.UnlockedProfilePictures ?? [];
        }
    }
}
