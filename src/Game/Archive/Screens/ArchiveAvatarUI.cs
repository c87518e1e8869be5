/*
 * Builds the page of one minion once, in the constructor, and from then on only refills it.
 * Buttons and arrow keys call the view model, and the values it changes come back through the
 * Observe callbacks, which pass them to the parts kept in fields. The stats and the specials are
 * both kept filled, so ShowTab only has to decide which of them is active.
 */
namespace Brindlefog;

/// <summary>
/// The archive's book, open at one minion: its picture on the left, its values on the right. Minions that the player has never owned are a
/// brown silhouette.
/// </summary>
public sealed partial class ArchiveAvatarUI : View<ArchiveAvatarUI.VM>
{
    readonly GluedPicture picture = new();
    readonly Ribbon nameText = new(textSize: 60) { Tail = 60 };
    readonly Chip rarity = new("");
    readonly Icon faction = new("", 64);
    readonly Icon type = new("", 64);
    readonly StatsPage statsContent = new();
    readonly SpecialsPage specialsContent = new();
    readonly IndexTab statsButton, specialsButton;
    readonly PageTurn pageTurn = new();

    public ArchiveAvatarUI()
    {
        Children =
        [
            new Backdrop(ArchiveUI.Background) { ColorAbove = new(0xff191129), ColorBelow = new(0xff33275f) },
            new TopBar(LC.MAP_LABEL_ARCHIVE, () => ViewModel.Close()) { IsCoveredByCurrencyBar = true, PinnedTo = Anchors.TopEdge },
            new BookLayout
            {
                StatsTab = statsButton = new IndexTab("health", () => ViewModel.ShowStatsTab()),
                SpecialsTab = specialsButton = new IndexTab("special", () => ViewModel.ShowSpecialTab()),
                Picture = picture,
                Title = nameText,
                Icons = new Row(14) { Justify = Alignment.Center, Children = [rarity, faction, type] },
                Stats = statsContent,
                Specials = specialsContent,
                PageTurn = pageTurn,
                Previous = new RoundButton(ButtonColor.Gold, "arrow", () => TurnPage(isForward: false)) { IconRotation = 180, Sound = null },
                Next = new RoundButton(ButtonColor.Gold, "arrow", () => TurnPage(isForward: true)) { Sound = null },
            }.Build(),
        ];
        Observe(vm => ShowMinion(vm.Avatar, vm.HasOwned));
        Observe(vm => statsContent.Show(vm.Stats, vm.Special));
        Observe(vm => specialsContent.Show(vm.EvolutionSpecials));
        Observe(vm => ShowTab(vm.AreSpecialsOpen));
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        // Arrow keys count only in the Visible state, so a page in any other state neither turns
        // nor plays the sound.
        if (Visibility != VisibilityState.Visible)
            return;
        // Left wins if both keys were pressed in the same frame, so the keys turn one page per
        // frame at most.
        if (Stage!.Keyboard.WasPressed(Key.Left))
            TurnPage(isForward: false);
        else if (Stage.Keyboard.WasPressed(Key.Right))
            TurnPage(isForward: true);
    }

    /// <summary>
    /// Plays the sound itself because the arrow keys come here too; the round buttons have Sound
    /// set to null so that a click isn't heard twice. The view model wraps at both ends: with 90
    /// minions, going back from index 0 gives (0 + 90 - 1) % 90 = 89.
    /// </summary>
    void TurnPage(bool isForward)
    {
        ButtonSFX.Play(ButtonSFX.SoundType.Open);
        if (isForward)
            ViewModel.ShowNext();
        else
            ViewModel.ShowPrev();
        pageTurn.Sweep(isForward);
    }

    void ShowMinion(AvatarConfig avatar, bool isOwned)
    {
        picture.Show(avatar, isOwned);
        nameText.Label.SetLocalizationKey(avatar.Name);
        rarity.SetContent(Icon.NameOf(avatar.Rarity), $"rarity_{Icon.NameOf(avatar.Rarity)}", RarityColor.Get(avatar.Rarity).Text);
        (faction.IconName, type.IconName) = (Icon.NameOf(avatar.Faction), Icon.NameOf(avatar.Type));
    }

    void ShowTab(bool areSpecials)
    {
        (statsContent.Active, specialsContent.Active) = (!areSpecials, areSpecials);
        (statsButton.IsOpen, specialsButton.IsOpen) = (!areSpecials, areSpecials);
    }
}
