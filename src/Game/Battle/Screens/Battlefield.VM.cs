namespace Brindlefog;

public sealed partial class Battlefield
{
    /// <summary>
    /// One fight, from the placement of the squad to its last blow. Whoever wants something fought makes one, navigates to it and
    /// is told the result. Until the start nothing is paid or used up, so every way out is free.
    /// </summary>
    [VMView<Battlefield>(DestroyOnHide = true)]
    public sealed class VM : ViewModel, IUndisturbedScreen
    {
        /// <summary>Below it the clock gets nervous.</summary>
        const int HasteTime = 10;

        /// <summary>Seconds from the end until the last blow has been seen, and until the alarm has rung.</summary>
        const float LastBlowTime = 1.4f, TimesUpTime = 2;

        readonly IBattleSettings settings;
        readonly IViews views;
        readonly Func<Battle.Result, Action>? finish;
        readonly PropertyBinding binding = new();
        Action? showResult;
        float untilSeen;
        int shownSeconds = -1;

        /// <param name="settings">Who fights, where, and for how long at most.</param>
        /// <param name="ground">On which both squads were made.</param>
        /// <param name="views">To leave the screen.</param>
        /// <param name="finish">
        /// Told once, in the last moment of the fight: the time to pay for it. What it gives back shows the result, when everybody
        /// has seen the last blow.
        /// </param>
        public VM(IBattleSettings settings, Battleground ground, IViews views, Func<Battle.Result, Action>? finish = null)
        {
            (this.settings, this.views, this.finish) = (settings, views, finish);
            Battleground.LineUp(PlayerSquad, isPlayer: true);
            Battleground.LineUp(EnemySquad, isPlayer: false);
            Battle = new(ground, PlayerSquad, EnemySquad, settings.DurationInSeconds);
            TrapShelf = new(ground, settings.OwnTraps, settings.RaidLevel);
            binding
                .Register(nameof(Battle.IsStarted), Begin)
                .Register(nameof(Battle.Duration), ShowTime)
                .Register(nameof(Battle.IsOver), End)
                .Bind(Battle);
            follow(Battle, its => IsFast = its.Speed == Battle.MaxSpeed);
            follow(TrapShelf, its => PlacedTraps = [.. its.Placed]);
        }

        /// <summary>For the music of the place.</summary>
        public SoundManager? Sound { get; init; }

        /// <summary>What the player owns makes room for the fight.</summary>
        public CurrencyUI.VM? CurrencyBar { get; init; }

        /// <summary>They keep a corner.</summary>
        public AdsInfoUI.VM? Boosts { get; init; }

        /// <summary>Whose squads these are, where two players meet.</summary>
        public PlayerBattleProfiles? PlayerBattleProfiles => settings.Profiles;

        /// <summary>A newcomer learns of traps and of ways to fight one after the other.</summary>
        public Tutorial? Tutorial { get; init; }

        public Battle Battle { get; }

        public ISquad PlayerSquad => settings.OwnSquad;

        public ISquad EnemySquad => settings.EnemySquad;

        public Backgrounds Background => settings.Background;

        public TrapShelf TrapShelf { get; }

        public bool HasTraps => settings.OwnTraps.Data.HasAnyTrap && Tutorial is not { IsActive: true };

        /// <summary>Those on the ground, in the order in which they were laid.</summary>
        public IReadOnlyList<ITrap> PlacedTraps { get; private set => setProperty(ref field, value); } = [];

        public bool IsBattleStarted { get; private set => setProperty(ref field, value); }

        public bool IsBattleOver { get; private set => setProperty(ref field, value); }

        /// <summary>The fight is over because nobody won in time.</summary>
        public bool IsTimesUp { get; private set => setProperty(ref field, value); }

        /// <summary>Empty until the clock runs.</summary>
        public string TimerText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>The last seconds.</summary>
        public bool IsHasteMode { get; private set => setProperty(ref field, value); }

        public bool IsBackButtonVisible { get; set => setProperty(ref field, value); } = true;

        /// <summary>Whether the player may choose how fast the fight goes.</summary>
        public bool CanChangeSpeed { get; init; }

        public bool IsFast { get; private set => setProperty(ref field, value); }

        /// <summary>Whether the cupboard with the traps stands there or has been sent down.</summary>
        public bool IsTrapShelfVisible { get; set => setProperty(ref field, value); } = true;

        /// <summary>The unit that the player reads about.</summary>
        public IBattleAvatar? CurrentOpenAvatarInfoView
        {
            get;
            set
            {
                if (value is not null)
                    CurrentOpenTrapInfoView = null;
                setProperty(ref field, value);
            }
        }

        /// <summary>The trap that the player reads about.</summary>
        public ITrap? CurrentOpenTrapInfoView
        {
            get;
            set
            {
                if (value is not null)
                    (CurrentOpenAvatarInfoView, IsBehaviourSelectorVisible) = (null, false);
                setProperty(ref field, value);
            }
        }

        /// <summary>Whether the player may also say how the unit fights.</summary>
        public bool IsBehaviourSelectorVisible { get; set => setProperty(ref field, value); }

        /// <summary>One of the player's places that somebody points at, or -1.</summary>
        public int HighlightedPosition { get; set => setProperty(ref field, value); } = -1;

        bool AsksBeforeLeaving => settings.Type is BattleType.Arena or BattleType.Boss && !IsBattleOver;

        /// <summary>The first to stand there; several can't come there by the player's hand.</summary>
        public ISquadMember? FindUnit(int placement, bool isPlayer)
        {
            var members = (isPlayer ? PlayerSquad : EnemySquad).Members;
            for (var i = 0; i < members.Count; i++)
                if (members[i].Placement == placement)
                    return members[i];
            return null;
        }

        /// <summary>A trap lies on a place of its own number, whether a unit stands there or not.</summary>
        public ITrap? FindTrap(int placement)
        {
            for (var i = 0; i < PlacedTraps.Count; i++)
                if (PlacedTraps[i].Placement == placement)
                    return PlacedTraps[i];
            return null;
        }

        /// <summary>Puts one of the player's units on another place, if that is free. It will stand there in the next fights too.</summary>
        public bool TryMove(ISquadMember unit, int placement)
        {
            if (IsBattleStarted || !unit.CanInteract || !PlayerSquad.Contains(unit) || FindUnit(placement, isPlayer: true) is not null)
                return false;
            unit.Place(placement);
            unit.MoveTo(Battleground.PlaceOf(placement, isPlayer: true));
            return true;
        }

        /// <summary>Takes a trap from the shelf to a free place.</summary>
        public bool TryLay(int trapId, int placement) =>
            !IsBattleStarted && FindTrap(placement) is null && TrapShelf.Place(trapId, placement) is not null;

        public bool TryMove(ITrap trap, int placement)
        {
            if (IsBattleStarted || FindTrap(placement) is not null)
                return false;
            TrapShelf.Move(trap, placement);
            return true;
        }

        /// <summary>A click on a unit opens what there is to read about it, the next one closes it.</summary>
        public void ToggleInfo(ISquadMember unit)
        {
            var avatar = CurrentOpenAvatarInfoView == unit ? null : unit as IBattleAvatar;
            IsBehaviourSelectorVisible = avatar is { IsPlayer: true } && Tutorial is not { UnlockedBehaviourSelection: false };
            CurrentOpenAvatarInfoView = avatar;
        }

        /// <inheritdoc cref="ToggleInfo(ISquadMember)"/>
        public void ToggleInfo(ITrap trap) => CurrentOpenTrapInfoView = CurrentOpenTrapInfoView == trap ? null : trap;

        /// <summary>The same for a kind of trap that stands in the cupboard.</summary>
        public void ToggleInfo(int trapId) =>
            CurrentOpenTrapInfoView = CurrentOpenTrapInfoView is { } open && open.ID == trapId && !PlacedTraps.Contains(open) ? null : TrapShelf.Look(trapId);

        public void CloseInfo()
        {
            (CurrentOpenAvatarInfoView, CurrentOpenTrapInfoView) = (null, null);
            IsBehaviourSelectorVisible = false;
        }

        /// <summary>Sends the cupboard down, or gets it back, and then nothing hides it.</summary>
        public void ToggleTrapShelf()
        {
            IsTrapShelfVisible = !IsTrapShelfVisible;
            if (IsTrapShelfVisible)
                CloseInfo();
        }

        /// <summary>Now the laid traps are used up, and there is no way back.</summary>
        public void StartBattle()
        {
            if (IsBattleStarted)
                return;
            TrapShelf.Use(Battle);
            Battle.Start();
        }

        /// <summary>For the key: it does what the button does, and only while that could be pressed.</summary>
        public void TryStartBattle()
        {
            if (views.IsTop(this))
                StartBattle();
        }

        /// <param name="deltaTime">The seconds of the frame, whatever the speed of the fight.</param>
        public void UpdateBattle(float deltaTime)
        {
            if (!IsBattleStarted)
                return;
            Battle.Update(deltaTime);
            if (untilSeen > 0 && (untilSeen -= deltaTime) <= 0)
                ShowResult();
        }

        public void ToggleSpeed() => Battle.Speed = IsFast ? Battle.MinSpeed : Battle.MaxSpeed;

        public override void Resume()
        {
            Sound?.CrossFadeToFightMusic(Background);
            CurrencyBar?.Hide();
            Boosts?.Show(showMenuButton: false);
        }

        /// <summary>The screen is left, whoever did it. When it is disposed the next fight may be on.</summary>
        public override void Pause()
        {
            views.IsBackButtonEnabled = true;
            Sound?.CrossFadeToMenuMusic();
            CurrencyBar?.Show();
            Boosts?.Show(showMenuButton: true);
        }

        /// <summary>Back to where the fight was asked for. First it closes what the player was reading.</summary>
        public override void Close()
        {
            if (CurrentOpenAvatarInfoView is not null || CurrentOpenTrapInfoView is not null)
                CloseInfo();
            else
                Leave();
        }

        /// <summary>Asks before, where the fight has cost a ticket.</summary>
        public void Leave()
        {
            if (AsksBeforeLeaving)
                views.Open(new PopupUI.VM(
                    Localizer.L(LC.BATTLE_NO_REFUND_POPUP_TITLE),
                    Localizer.L(LC.BATTLE_NO_REFUND_POPUP_BODY),
                    [
                        new PopupButtonUI.VM(Localizer.L(LC.POPUP_BUTTON_NO), () => { }, ButtonSFX.SoundType.Cancel),
                        new PopupButtonUI.VM(Localizer.L(LC.POPUP_BUTTON_YES), GoBack),
                    ]));
            else
                GoBack();
        }

        protected override void onDispose()
        {
            binding.Free(Battle);
            PlayerSquad.Dispose();
            EnemySquad.Dispose();
            TrapShelf.Dispose();
            Battle.Dispose();
        }

        void GoBack()
        {
            IsBattleStarted = false;
            settings.Ticket?.Use();
            views.NavigateBack(this);
        }

        void Begin()
        {
            settings.Ticket?.Use();
            views.IsBackButtonEnabled = IsBackButtonVisible = false;
            CloseInfo();
            IsBattleStarted = Battle.IsStarted;
        }

        void ShowTime()
        {
            var seconds = (int)Battle.Duration;
            if (seconds == shownSeconds)
                return;
            shownSeconds = seconds;
            IsHasteMode = seconds < HasteTime;
            TimerText = Stringonicer.FormatTimerColon(seconds);
        }

        void End()
        {
            binding.Free(Battle);
            IsTimesUp = Battle.IsTimeOut;
            IsBattleOver = true;
            untilSeen = IsTimesUp ? TimesUpTime : LastBlowTime;
            showResult = finish?.Invoke(Battle.BattleResult);
        }

        void ShowResult()
        {
            views.IsBackButtonEnabled = true;
            showResult?.Invoke();
        }
    }
}
