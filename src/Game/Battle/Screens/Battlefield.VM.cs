namespace Brindlefog;

public sealed partial class Battlefield
{
    /// <summary>
    /// A fight, from the placement of the squad to the last blow. The caller creates one, navigates to it and receives the
    /// result. Traps are only used up at the start. Leaving before that costs the ticket, if the fight has one.
    /// </summary>
    [VMView<Battlefield>(DestroyOnHide = true)]
    public sealed class VM : ViewModel, IUninterruptibleScreen
    {
        /// <summary>Below this many seconds the clock warns the player.</summary>
        const int HasteTime = 10;

        /// <summary>Seconds from the end of the fight to the result screen: normally, and after a timeout.</summary>
        const float ResultDelay = 1.4f, ResultDelayAfterTimeout = 2;

        readonly IBattleSettings settings;
        readonly IViews views;
        readonly Func<Battle.Result, Action>? finish;
        readonly PropertyBinding binding = new();
        Action? showResult;
        float secondsUntilResult;
        int shownSeconds = -1;

        /// <param name="ground">The one with which both squads were created.</param>
        /// <param name="finish">
        /// Called once with the result, in the last frame of the fight, to pay the reward. The action that it returns opens the
        /// result screen, and is called once the last blow has been shown.
        /// </param>
        public VM(IBattleSettings settings, Battleground ground, IViews views, Func<Battle.Result, Action>? finish = null)
        {
            (this.settings, this.views, this.finish) = (settings, views, finish);
            Battleground.LineUp(PlayerSquad, isPlayer: true);
            Battleground.LineUp(EnemySquad, isPlayer: false);
            Battle = new(ground, PlayerSquad, EnemySquad, settings.DurationInSeconds);
            TrapShelf = new(ground, settings.OwnTraps, settings.RaidLevel);
            binding
                .Register(nameof(Battle.IsStarted), OnStarted)
                .Register(nameof(Battle.Duration), UpdateTime)
                .Register(nameof(Battle.IsOver), OnOver)
                .Bind(Battle);
            observe(Battle, its => IsFast = its.Speed == Battle.MaxSpeed);
            observe(TrapShelf, its => PlacedTraps = [.. its.Placed]);
        }

        /// <summary>Plays the music that belongs to the scenery.</summary>
        public SoundManager? Sound { get; init; }

        /// <summary>Hidden during the fight.</summary>
        public CurrencyUI.VM? CurrencyBar { get; init; }

        /// <summary>Stay visible during the fight, but without their menu button.</summary>
        public AdsInfoUI.VM? Boosts { get; init; }

        /// <summary>The two players of an arena fight; null for all others.</summary>
        public PlayerBattleProfiles? PlayerBattleProfiles => settings.Profiles;

        /// <summary>Hides traps and the choice of behaviours until the tutorial has explained them.</summary>
        public Tutorial? Tutorial { get; init; }

        public Battle Battle { get; }

        public ISquad PlayerSquad => settings.OwnSquad;

        public ISquad EnemySquad => settings.EnemySquad;

        public Backgrounds Background => settings.Background;

        public TrapShelf TrapShelf { get; }

        public bool HasTraps => settings.OwnTraps.Data.HasAnyTrap && Tutorial is not { IsActive: true };

        /// <summary>The traps on the field, in the order in which they were placed.</summary>
        public IReadOnlyList<ITrap> PlacedTraps { get; private set => setProperty(ref field, value); } = [];

        public bool IsBattleStarted { get; private set => setProperty(ref field, value); }

        public bool IsBattleOver { get; private set => setProperty(ref field, value); }

        /// <summary>True if the fight ended because the time ran out.</summary>
        public bool IsTimesUp { get; private set => setProperty(ref field, value); }

        /// <summary>Empty until the fight starts.</summary>
        public string TimerText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>True during the last seconds.</summary>
        public bool IsHasteMode { get; private set => setProperty(ref field, value); }

        public bool IsBackButtonVisible { get; set => setProperty(ref field, value); } = true;

        public bool CanChangeSpeed { get; init; }

        public bool IsFast { get; private set => setProperty(ref field, value); }

        /// <summary>False while the trap shelf is lowered.</summary>
        public bool IsTrapShelfVisible { get; set => setProperty(ref field, value); } = true;

        /// <summary>The unit whose information is open; null for none.</summary>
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

        /// <summary>The trap whose information is open; null for none.</summary>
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

        /// <summary>Whether the player can also select the unit's behaviour.</summary>
        public bool IsBehaviourSelectorVisible { get; set => setProperty(ref field, value); }

        /// <summary>The index of the player's place that the tutorial highlights; -1 for none.</summary>
        public int HighlightedPosition { get; set => setProperty(ref field, value); } = -1;

        bool AsksBeforeLeaving => settings.Type is BattleType.Arena or BattleType.Boss && !IsBattleOver;

        /// <summary>Null if the place is free. The player can't put several units on one place, but if a squad has them, this is the first.</summary>
        public ISquadMember? FindUnit(int placement, bool isPlayer)
        {
            var members = (isPlayer ? PlayerSquad : EnemySquad).Members;
            for (var i = 0; i < members.Count; i++)
                if (members[i].Placement == placement)
                    return members[i];
            return null;
        }

        /// <summary>Traps have places of their own, so a unit can stand on the same spot.</summary>
        public ITrap? FindTrap(int placement)
        {
            for (var i = 0; i < PlacedTraps.Count; i++)
                if (PlacedTraps[i].Placement == placement)
                    return PlacedTraps[i];
            return null;
        }

        /// <summary>
        /// Moves one of the player's units to another place, if that is free. The placement is saved for the next fights.
        /// </summary>
        public bool TryMove(ISquadMember unit, int placement)
        {
            if (IsBattleStarted || !unit.CanInteract || !PlayerSquad.Contains(unit) || FindUnit(placement, isPlayer: true) is not null)
                return false;
            unit.Place(placement);
            unit.MoveTo(Battleground.GetUnitPosition(placement, isPlayer: true));
            return true;
        }

        /// <summary>Places a trap from the shelf, if the place is free and one is left.</summary>
        public bool TryPlaceTrap(int trapId, int placement) =>
            !IsBattleStarted && FindTrap(placement) is null && TrapShelf.Place(trapId, placement) is not null;

        public bool TryMove(ITrap trap, int placement)
        {
            if (IsBattleStarted || FindTrap(placement) is not null)
                return false;
            TrapShelf.Move(trap, placement);
            return true;
        }

        /// <summary>Opens the information, or closes it if it is already open.</summary>
        public void ToggleInfo(ISquadMember unit)
        {
            var avatar = CurrentOpenAvatarInfoView == unit ? null : unit as IBattleAvatar;
            IsBehaviourSelectorVisible = avatar is { IsPlayer: true } && Tutorial is not { UnlockedBehaviourSelection: false };
            CurrentOpenAvatarInfoView = avatar;
        }

        /// <inheritdoc cref="ToggleInfo(ISquadMember)"/>
        public void ToggleInfo(ITrap trap) => CurrentOpenTrapInfoView = CurrentOpenTrapInfoView == trap ? null : trap;

        /// <summary>Opens or closes the information about a kind of trap on the shelf.</summary>
        public void ToggleInfo(int trapId) =>
            CurrentOpenTrapInfoView = CurrentOpenTrapInfoView is { } shown && shown.ID == trapId && !PlacedTraps.Contains(shown)
                ? null
                : TrapShelf.CreateTrap(trapId);

        public void CloseInfo()
        {
            (CurrentOpenAvatarInfoView, CurrentOpenTrapInfoView) = (null, null);
            IsBehaviourSelectorVisible = false;
        }

        /// <summary>Lowers or raises the trap shelf. Closes the open information, which may cover the shelf or point to a trap on it.</summary>
        public void ToggleTrapShelf()
        {
            IsTrapShelfVisible = !IsTrapShelfVisible;
            CloseInfo();
        }

        /// <summary>Uses up the placed traps and starts the fight. After that the player can't leave.</summary>
        public void StartBattle()
        {
            if (IsBattleStarted)
                return;
            TrapShelf.Use(Battle);
            Battle.Start();
        }

        /// <summary>For the keyboard: starts the fight only if no other screen is above this one.</summary>
        public void TryStartBattle()
        {
            if (views.IsTop(this))
                StartBattle();
        }

        /// <param name="deltaTime">The duration of the frame in seconds, regardless of the fight's speed.</param>
        public void UpdateBattle(float deltaTime)
        {
            if (!IsBattleStarted)
                return;
            Battle.Update(deltaTime);
            if (secondsUntilResult <= 0)
                return;
            secondsUntilResult -= deltaTime;
            if (secondsUntilResult <= 0)
                ShowResult();
        }

        public void ToggleSpeed() => Battle.Speed = IsFast ? Battle.MinSpeed : Battle.MaxSpeed;

        public override void Resume()
        {
            Sound?.CrossFadeToFightMusic(Background);
            CurrencyBar?.Hide();
            Boosts?.Show(showMenuButton: false);
        }

        /// <summary>Cleans up here and not on disposal, because the next fight may have started by then.</summary>
        public override void Pause()
        {
            views.IsBackButtonEnabled = true;
            Sound?.CrossFadeToMenuMusic();
            CurrencyBar?.Show();
            Boosts?.Show(showMenuButton: true);
        }

        /// <summary>Closes the open information first. Without one it leaves the fight.</summary>
        public override void Close()
        {
            if (CurrentOpenAvatarInfoView is not null || CurrentOpenTrapInfoView is not null)
                CloseInfo();
            else
                Leave();
        }

        /// <summary>Asks for confirmation if the fight costs a ticket.</summary>
        public void Leave()
        {
            if (AsksBeforeLeaving)
                views.ShowPopup(new PopupUI.VM(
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
            // The player can't leave a running fight. If code closes it, it must not go on while the screen fades out.
            IsBattleStarted = false;
            settings.Ticket?.Use();
            views.NavigateBack(this);
        }

        void OnStarted()
        {
            settings.Ticket?.Use();
            views.IsBackButtonEnabled = IsBackButtonVisible = false;
            CloseInfo();
            IsBattleStarted = Battle.IsStarted;
        }

        void UpdateTime()
        {
            var seconds = (int)Battle.Duration;
            if (seconds == shownSeconds)
                return;
            shownSeconds = seconds;
            IsHasteMode = seconds < HasteTime;
            TimerText = Stringonicer.FormatTimerColon(seconds);
        }

        void OnOver()
        {
            binding.Free(Battle);
            IsTimesUp = Battle.IsTimeOut;
            IsBattleOver = true;
            secondsUntilResult = IsTimesUp ? ResultDelayAfterTimeout : ResultDelay;
            showResult = finish?.Invoke(Battle.BattleResult);
        }

        void ShowResult()
        {
            views.IsBackButtonEnabled = true;
            showResult?.Invoke();
        }
    }
}
