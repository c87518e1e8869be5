namespace Gallery;

/// <summary>The board with a mission of each kind: offered, running and finished.</summary>
sealed class TavernBoard() : Entry("Screens")
{
    public override Node Create()
    {
        var (shell, tavern) = Open();
        var missions = shell.Features.Tavern.Missions;
        Send(shell, missions[1]);
        Send(shell, missions[2]);
        missions[2].Finish();
        return shell.Show(shell.Home(), tavern);
    }

    public static (SampleShell Shell, TavernUI.VM Tavern) Open()
    {
        var shell = new SampleShell();
        Archive.MeetHalf(shell.Features);
        return (shell, new(shell.Features.Tavern, shell.Features.Avatars, shell.Features.Currencies, avatar => shell.Details(avatar), shell.Views));
    }

    public static void Send(SampleShell shell, TavernMission mission)
    {
        foreach (var slot in mission.Slots)
        {
            var minion = shell.Features.Avatars.AllAvatars
                .FirstOrDefault(minion => minion.IsAvailable && slot.Accepts(minion) && !mission.Party.Contains(minion));
            if (minion is not null)
                slot.AddAvatar(minion);
        }
        mission.Start();
    }

    /// <summary>Opens the hardest mission, with minions in this many of its slots.</summary>
    public static (SampleShell Shell, Node Node) OpenMission(int filled)
    {
        var (shell, tavern) = Open();
        Send(shell, shell.Features.Tavern.Missions[1]);
        var stage = shell.Show(shell.Home(), tavern);
        tavern.NavigateToSlot(3);
        var details = tavern.DetailsUivm!;
        for (var i = 0; i < filled; i++)
            if (details.FilteredMinionsVMs.LastOrDefault(card => card.CanDrag) is { } card)
                details.TransferToFirstEmptySlot(card);
        return (shell, stage);
    }
}

sealed class TavernStaffing() : Entry("Screens")
{
    public override Node Create() => TavernBoard.OpenMission(1).Node;
}

sealed class TavernReady() : Entry("Screens")
{
    public override Node Create() => TavernBoard.OpenMission(4).Node;
}

/// <summary>A minion that is to be sent belongs to a squad.</summary>
sealed class TavernSquadQuestion() : Entry("Screens")
{
    public override Node Create()
    {
        var (shell, stage) = TavernBoard.OpenMission(0);
        var squad = shell.Features.Avatars.RaidAvatars.Take(3).Select((minion, index) => new AvatarAssignment(minion, index == 1 ? [0, 2] : [0]));
        shell.Views.NavigateTo(new TavernRemoveFromSquadDialog.VM([.. squad], shell.Views, _ => { }));
        return stage;
    }
}

/// <summary>New missions came while this one was open.</summary>
sealed class TavernTooLate() : Entry("Screens")
{
    public override Node Create()
    {
        var (shell, stage) = TavernBoard.OpenMission(1);
        shell.Features.Tavern.Refresh();
        return stage;
    }
}

/// <summary>What happens on the board after a click on one of its buttons. Best seen as a strip.</summary>
abstract class TavernMoment(string button) : Entry("Screens")
{
    public override double ScreenshotDelay => .4;

    public override Node Create() => new TavernBoard().Create();

    public override void Use(TestStage stage, Node shown)
    {
        stage.Wait(1);
        stage.Click(shown.FindDescendants<TavernUI>().Single().FindDescendants<TextButton>(onlyActive: true)
            .First(candidate => candidate.Text == Localizer.L(button)));
    }
}

/// <summary>Offered missions fly off, running ones stay.</summary>
sealed class TavernNewNotes() : TavernMoment(LC.TAVERN_GENERATE_NEW_MISSIONS);

/// <summary>Lock and chain come off before the reward.</summary>
sealed class TavernCollect() : TavernMoment(LC.TAVERN_MISSION_BUTTON_COLLECT);

/// <summary>The note moves to where it is read.</summary>
sealed class TavernReading() : TavernMoment(LC.TAVERN_MISSION_BUTTON_DETAILS);

/// <summary>Back on the board, a chain slides across the mission that has just started.</summary>
sealed class TavernSent() : Entry("Screens")
{
    public override double ScreenshotDelay => .5;

    public override Node Create() => TavernBoard.OpenMission(4).Node;

    public override void Use(TestStage stage, Node shown)
    {
        stage.Wait(1);
        shown.FindDescendants<TavernDetailsUI>().Single().ViewModel.StartMission();
    }
}
