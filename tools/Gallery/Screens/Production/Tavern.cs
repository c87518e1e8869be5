namespace Gallery;

/// <summary>The board with a note of each kind: offered, under way and finished.</summary>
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
        Archive.Half(shell.Features);
        return (shell, new(shell.Features.Tavern, shell.Features.Avatars, shell.Features.Currencies, avatar => shell.Details(avatar), shell.Views));
    }

    public static void Send(SampleShell shell, TavernMission mission)
    {
        foreach (var slot in mission.Slots)
            if (shell.Features.Avatars.AllAvatars.FirstOrDefault(minion => minion.IsAvailable && slot.Accepts(minion) && !mission.Party.Contains(minion)) is { } minion)
                slot.AddAvatar(minion);
        mission.Start();
    }

    /// <summary>The hardest mission, with so many chairs filled.</summary>
    public static (SampleShell Shell, Node Node) Read(int filled)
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
    public override Node Create() => TavernBoard.Read(1).Node;
}

sealed class TavernReady() : Entry("Screens")
{
    public override Node Create() => TavernBoard.Read(4).Node;
}

/// <summary>Somebody who is to go belongs to a squad.</summary>
sealed class TavernSquadQuestion() : Entry("Screens")
{
    public override Node Create()
    {
        var (shell, stage) = TavernBoard.Read(0);
        var squad = shell.Features.Avatars.RaidAvatars.Take(3).Select((minion, place) => new AvatarAssignment(minion, place == 1 ? [0, 2] : [0]));
        shell.Views.NavigateTo(new TavernRemoveFromSquadDialog.VM([.. squad], shell.Views, _ => { }));
        return stage;
    }
}

/// <summary>New notes came while this one was being read.</summary>
sealed class TavernTooLate() : Entry("Screens")
{
    public override Node Create()
    {
        var (shell, stage) = TavernBoard.Read(1);
        shell.Features.Tavern.Refresh();
        return stage;
    }
}

/// <summary>What moves on the board when one of its buttons is pressed: best seen as a strip.</summary>
abstract class TavernMoment(string button) : Entry("Screens")
{
    public override double Ready => .4;

    public override Node Create() => new TavernBoard().Create();

    public override void Use(TestStage stage, Node shown)
    {
        stage.Wait(1);
        stage.Click(shown.FindBelow<TavernUI>().Single().FindBelow<PillowButton>(onlyActive: true).First(each => each.Text == Localizer.L(button)));
    }
}

/// <summary>The old notes flutter off, those under way stay.</summary>
sealed class TavernNewNotes() : TavernMoment(LC.TAVERN_GENERATE_NEW_MISSIONS);

/// <summary>Lock and chain come off before the reward.</summary>
sealed class TavernCollect() : TavernMoment(LC.TAVERN_MISSION_BUTTON_COLLECT);

/// <summary>The note comes along to where it is read.</summary>
sealed class TavernReading() : TavernMoment(LC.TAVERN_MISSION_BUTTON_DETAILS);

/// <summary>Back from the hall: a chain slides across those who have just left.</summary>
sealed class TavernSent() : Entry("Screens")
{
    public override double Ready => .5;

    public override Node Create() => TavernBoard.Read(4).Node;

    public override void Use(TestStage stage, Node shown)
    {
        stage.Wait(1);
        shown.FindBelow<TavernDetailsUI>().Single().ViewModel.StartMission();
    }
}
