using Brindlefog.Server;

namespace SaveKill;

/// <summary>
/// Plays one account on several computers in turn, over connections that lose answers or break, and leaves each computer in a random
/// way. Nothing that was saved may get lost except by the player's choice, and he may not be asked without need.
/// </summary>
public static class ComputersRun
{
    const int Visits = 8;

    /// <param name="times">Number of accounts.</param>
    /// <param name="computers">Number of computers for each account.</param>
    /// <returns>How often the player had to choose between two saves, and how often each of them really had something that the other
    /// lacked.</returns>
    /// <exception cref="InvalidOperationException">Something was lost without a question.</exception>
    public static async Task<(int Questions, int Right)> Repeat(int times, int computers)
    {
        Log.ToConsole = false;
        var folder = DataFolder.CreateTemporary().Path;
        await using var server = await GameServer.Start(new GameServerOptions
        {
            DataFolder = Path.Combine(folder, "server"),
            ContentFolder = Path.Combine(AppContext.BaseDirectory, "content"),
            SignUpsAtOnce = int.MaxValue,
        });
        var (questions, right) = (0, 0);
        await Parallel.ForAsync(0, times, async (number, _) =>
        {
            var (asked, rightly) = await new Account(server.Address, Path.Combine(folder, $"{number}"), computers, new Random(number)).Play();
            Interlocked.Add(ref questions, asked);
            Interlocked.Add(ref right, rightly);
        });
        return (questions, right);
    }

    sealed class Account
    {
        readonly Random random;
        readonly HomeComputer[] computers;
        readonly PalomirBackend backend;
        readonly string[] folders;
        readonly HashSet<int> saved = [];
        readonly HashSet<int> givenUp = [];
        readonly List<string> story = [];
        string id = "";
        int questions;
        int right;

        public Account(string server, string folder, int count, Random random)
        {
            this.random = random;
            backend = new(server, clock: new LongTimeoutClock());
            folders = [.. Enumerable.Range(0, count).Select(number => Path.Combine(folder, $"computer{number}"))];
            computers = [.. folders.Select(place => new HomeComputer(server, place, Choose))];
        }

        public async Task<(int Questions, int Right)> Play()
        {
            await MoveIn();
            for (var (visit, deed) = (0, 1000); visit < Visits; visit++)
            {
                var computer = computers[random.Next(computers.Length)];
                story.Add($"at {Array.IndexOf(computers, computer)}");
                await computer.SitDown();
                computer.Fault = (ConnectionFault)random.Next(3);
                for (var left = random.Next(4); left > 0; left--)
                {
                    computer.Play(deed++);
                    if (random.Next(2) == 0)
                        await Task.WhenAll(computers.Select(each => each.Sync()));
                    await computer.BeginAgainIfLeftBehind();
                }
                var exitKind = (ExitKind)random.Next(5);
                story.Add($"{exitKind}, {computer.Fault}");
                await computer.Leave(exitKind);
                await Note();
            }

            // Visits each computer twice more, without faults.
            foreach (var computer in computers.Concat(computers))
            {
                computer.Fault = ConnectionFault.None;
                await computer.SitDown();
                await computer.Leave(ExitKind.Closed);
            }
            var lost = saved.Except(givenUp).Except(await OnServer()).ToList();
            return lost.Count == 0 ? (questions, right) : throw new InvalidOperationException($"{string.Join("; ", story)}: {string.Join(", ", lost)} were lost.");
        }

        async Task MoveIn()
        {
            var account = await backend.CreateUser("English");
            id = account.Id!;
            await backend.Login(id, account.Pin!);
            foreach (var folder in folders.Select(place => new DataFolder(place)))
                new ProfileInformation(folder, new Preferences(folder), new DeviceKey(folder)).Set(id, account.Pin!);
        }

        async Task<bool> Choose(string folder, StartupQuestion question)
        {
            if (question.Title != LC.POPUP_SAVE_DIFFERENCE_TITLE)
                throw new InvalidOperationException($"{string.Join("; ", story)}: {question.Title}");
            var (here, there) = (await InFile(folder), await OnServer());
            var isServer = random.Next(2) == 0;
            questions++;
            if (here.Except(there).Any() && there.Except(here).Any())
                right++;
            givenUp.UnionWith(isServer ? here.Except(there) : there.Except(here));
            story.Add(isServer ? "takes the server's" : "takes this one");
            return isServer;
        }

        async Task Note()
        {
            saved.UnionWith(await OnServer());
            foreach (var folder in folders)
                saved.UnionWith(await InFile(folder));
        }

        async Task<List<int>> OnServer() => (await backend.LoadGameData()).Data!.Profile.UnlockedProfilePictures;

        async Task<List<int>> InFile(string place)
        {
            var folder = new DataFolder(place);
            return (await new SaveFiles(folder, new DeviceKey(folder)).Read(id)).Game?.Profile.UnlockedProfilePictures ?? [];
        }
    }
}
