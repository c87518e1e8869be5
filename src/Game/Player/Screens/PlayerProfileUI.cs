/*
 * Shows the player's profile and lets the player change it, link accounts or move to another
 * account. The constructor builds all nodes once and connects them both ways: wheels, fields and
 * buttons call the view model, and the observers carry its values back to wheels and portrait.
 * Setup then fills in what belongs to one view model, the id, the PIN and the account rows.
 * OnUpdate derives the layout from the current size, so sizes set elsewhere for the row, panel or
 * easel would be overwritten there.
 */
namespace Brindlefog;

/// <summary>
/// The profile screen, a painter's studio. The player chooses picture and name on the easel. The panel beside it shows the result, and the
/// id and PIN of the account.
/// </summary>
public sealed partial class PlayerProfileUI : View<PlayerProfileUI.VM>
{
    /// <summary>Name of the background picture. The map loads it in advance.</summary>
    public const string Background = "profile/studio";

    /// <summary>Below this width everything moves closer together, and the painter is hidden.</summary>
    const float NarrowWidth = 1700;

    /// <summary>
    /// The easel gets the width that the panel and three gaps leave. At 1700 that is 1700 - 120 -
    /// 706 = 874 for an easel of 1080, so a scale of about .81. Just below 1700 the narrow easel of
    /// 768 has 1017 to itself and stays at full scale.
    /// </summary>
    const float WidePanelWidth = 706, NarrowPanelWidth = 610, MinEaselScale = .66f, WideGap = 40, NarrowGap = 24, SpaceBelowPanel = 24;

    readonly ProfileScroller profileScroller = new();
    readonly Row row;
    readonly TextButton frameButton;
    readonly DynamicFont rollDescription;
    readonly Panel panel;
    readonly PublicProfileDisplay portrait;
    readonly Column socialContainer = new(6) { Align = Alignment.Stretch };
    /// <summary>
    /// Takes up the free height when no accounts are listed, which pushes the transfer section to
    /// the bottom of the panel.
    /// </summary>
    readonly Node spacer = new() { Grow = 1 };
    readonly TextField idInput = new(), pinInput = new();
    readonly TextButton transferButton;
    /// <summary>
    /// The negative X scale mirrors the figure, and the pivot at .5 makes it turn over around its
    /// own middle.
    /// </summary>
    readonly FigureNode painter = new(Figures.Find("aurorabel")) { Size = new(250, 240), Pivot = new(.5f, 1), Scale = new(-1, 1), IgnoresPointer = true };
    /// <summary>
    /// The offset moves the fox's clipping box from the panel's lower edge down to that of the
    /// screen, across the space below the panel.
    /// </summary>
    readonly NosyFox fox = new() { PinnedTo = Anchors.BottomLeft, Position = new(0, -SpaceBelowPanel) };
    DynamicFont? socialProfileDescriptionText;
    /// <summary>
    /// Set by OnUpdate once the panel is too high, and cleared only when ShowAccounts builds the
    /// rows again.
    /// </summary>
    bool isCrowded;

    /// <summary>
    /// No view model exists yet at this point, so the callbacks read ViewModel inside lambdas or
    /// methods, when they are called.
    /// </summary>
    public PlayerProfileUI()
    {
        // Shared by two owners: the portrait writes the text through PlayerNameText, while the
        // panel's column places the label.
        var name = new DynamicFont(FontStyle.Title2) { Color = Palette.Gold, Markup = false, Shrinks = true, Horizontal = HorizontalAlignment.Center };
        profileScroller.Add(
        [
            frameButton = new TextButton(ButtonColor.Gold, LC.PROFILE_SETTINGS_FRAME_TITLE, () => ViewModel.GoToFrameSelection())
            {
                Size = new(296, 100), TextSize = 46,
            },
            rollDescription = new DynamicFont(FontStyle.Value, LC.PROFILE_SETTINGS_ROLL_DESCRIPTION) { FontSize = 34, Shrinks = true },
            painter.At(1025, 612),
        ]);
        // SetProfileData writes all three values together, so turning one wheel also passes on the
        // current entries of the other two.
        profileScroller.Changed = () => ViewModel.SetProfileData(
            profileScroller.SelectedProfilePictureID, profileScroller.SelectedFirstName, profileScroller.SelectedSecondName);
        // One handler serves both fields, because CanTransfer judges the id and PIN as a pair.
        // Changing either one can enable the button.
        idInput.Changed = pinInput.Changed = _ => UpdateTransferButton();
        panel = new Panel
        {
            Padding = new(44, 24),
            Children =
            [
                new Column(14)
                {
                    Align = Alignment.Stretch,
                    Children =
                    [
                        portrait = new PublicProfileDisplay(300) { PlayerNameText = name },
                        name,
                        socialContainer,
                        spacer,
                        CreateHeading(LC.PROFILE_SETTINGS_TRANSFER_TITLE),
                        new DynamicFont(FontStyle.DescriptionLight, LC.PROFILE_SETTINGS_TRANSFER_DESCRIPTION)
                        {
                            FontSize = 28, Horizontal = HorizontalAlignment.Left,
                        },
                        new Row(20)
                        {
                            Children =
                            [
                                CreateLabelledField(LC.PROFILE_SETTINGS_TRANSFER_ID, idInput, grow: 1),
                                CreateLabelledField(LC.PROFILE_SETTINGS_TRANSFER_PIN, pinInput, grow: 2),
                            ],
                        },
                        new Row
                        {
                            Justify = Alignment.End,
                            Children =
                            [
                                transferButton = new TextButton(ButtonColor.Green, LC.PROFILE_SETTINGS_TRANSFER_DIALOG_SWITCH, Transfer) { MinSize = new(230, 0) },
                            ],
                        },
                    ],
                },
            ],
        };
        Children =
        [
            new Backdrop(Background) { ColorAbove = Palette.Night },
            row = new Row
            {
                Align = Alignment.End,
                Children =
                [
                    new Column(4)
                    {
                        Align = Alignment.Start,
                        Children = [new DynamicFont(FontStyle.Description, LC.PROFILE_SETTINGS_DESCRIPTION), profileScroller],
                    },
                    panel,
                ],
            },
            new TopBar(LC.PROFILE_SETTINGS_TITLE, () => ViewModel.Close()) { PinnedTo = Anchors.TopEdge, HasLantern = false, IsCoveredByCurrencyBar = true },
        ];
        panel.Add(fox);

        Observe(vm => FillWheels(vm.UnlockedProfilePictures));
        // The scroller also remembers the frame, so pictures that FillWheels creates later get it
        // too.
        Observe(vm => profileScroller.SetFrame(vm.SelectedProfileFrame));
        Observe(vm => profileScroller.SetSelectedProfile(vm.SelectedProfilePicture, vm.SelectedProfileFirstName, vm.SelectedProfileSecondName));
        Observe(vm => portrait.Show(vm.PublicProfile));
    }

    public override void Setup(VM viewModel)
    {
        // Has to come first, because ShowAccounts reads ViewModel. The fields then start with the
        // player's own id and PIN, a pair that CanTransfer refuses until one of them is edited.
        base.Setup(viewModel);
        (idInput.Text, pinInput.Text) = (viewModel.ID, viewModel.PIN);
        ShowAccounts();
    }

    protected override void OnUpdate()
    {
        var isNarrow = Size.X < NarrowWidth;
        var gap = isNarrow ? NarrowGap : WideGap;
        row.Gap = gap;
        row.Padding = new(gap, 126, gap, SpaceBelowPanel);
        panel.Width = isNarrow ? NarrowPanelWidth : WidePanelWidth;
        // Must be set before LayoutScale is calculated, because it switches the easel between 1080
        // and 768 units of width. The panel's width is needed by then as well.
        profileScroller.IsNarrow = isNarrow;
        profileScroller.LayoutScale = Math.Clamp((Size.X - 3 * gap - panel.Width) / profileScroller.Width, MinEaselScale, 1);
        // The text at the right starts just after this button: 70 + 296 = 366 leaves 34 before
        // 400, and 30 + 296 = 326 leaves 20 before 346. Change both together.
        frameButton.At(isNarrow ? 30 : 70, 662);
        rollDescription.MaxSize = new(isNarrow ? 410 : 500, 50);
        rollDescription.At(isNarrow ? 346 : 400, 680);
        // The painter stands at 1025, which is beyond the right edge of the narrow easel.
        painter.Active = !isNarrow;
        // In some languages the texts are too long for the panel. Never reset here, because the panel fits again without the description.
        isCrowded |= panel.Size.Y > Size.Y - row.Padding.Top - row.Padding.Bottom;
        // Null until Setup has called ShowAccounts for the first time, and then the assignment is
        // skipped.
        socialProfileDescriptionText?.Active = !isNarrow && !isCrowded;
        // Another PIN in the field also keeps the fox away, even when no field has the focus.
        fox.IsPeeking = pinInput.Text == ViewModel.PIN && !idInput.IsFocused && !pinInput.IsFocused;
    }

    static DynamicFont CreateHeading(string key) => new(FontStyle.Title3, key) { Color = Palette.Gold, HasOutline = false, Horizontal = HorizontalAlignment.Left };

    /// <summary>
    /// The grow values divide the free width of the row: with 1 for the id and 2 for the PIN, the
    /// PIN field gets two thirds of it.
    /// </summary>
    static Column CreateLabelledField(string key, TextField field, float grow) => new(6)
    {
        Grow = grow,
        Align = Alignment.Stretch,
        Children = [new DynamicFont(FontStyle.Value, key) { FontSize = 28, Shrinks = true, Horizontal = HorizontalAlignment.Left }, field],
    };

    /// <summary>
    /// Initialize turns each wheel back to its first entry, so the selection has to be restored
    /// afterwards. It is looked up by value, because a newly won picture can shift the positions of
    /// the others.
    /// </summary>
    void FillWheels(IReadOnlyList<int> pictures)
    {
        profileScroller.Initialize(pictures, ViewModel.PossibleProfileFirstNames, ViewModel.PossibleProfileSecondNames);
        profileScroller.SetSelectedProfile(ViewModel.SelectedProfilePicture, ViewModel.SelectedProfileFirstName, ViewModel.SelectedProfileSecondName);
    }

    /// <summary>The accounts take the place of the portrait. Without any, their section is hidden.</summary>
    void ShowAccounts()
    {
        // Setup can run again with another view model, and the rows of the earlier one must not
        // remain.
        socialContainer.DestroyChildren();
        isCrowded = false;
        // Replaced before the early return below, so that OnUpdate doesn't go on using the text
        // that was just destroyed with the old rows.
        socialProfileDescriptionText = new(FontStyle.DescriptionLight, LC.PROFILE_SETTINGS_SOCIAL_DESCRIPTION)
        {
            FontSize = 28, Horizontal = HorizontalAlignment.Left,
        };
        var hasAccounts = ViewModel.Accounts.Count > 0;
        // The name and the spacer go with the portrait. PlayerNameText can't be null here, because
        // the constructor sets it.
        portrait.Active = portrait.PlayerNameText!.Active = spacer.Active = !hasAccounts;
        socialContainer.Active = hasAccounts;
        if (!hasAccounts)
            return;
        socialContainer.Children =
        [
            CreateHeading(LC.PROFILE_SETTINGS_SOCIAL_TITLE),
            socialProfileDescriptionText,
            new SocialUserDisplay(ViewModel, account: null),
            .. ViewModel.Accounts.Select(account => new SocialUserDisplay(ViewModel, account)),
        ];
    }

    void UpdateTransferButton() => transferButton.IsEnabled = ViewModel.CanTransfer(idInput.Text, pinInput.Text);

    /// <summary>
    /// Passes the text as typed. The view model trims it and asks the player before anything
    /// changes.
    /// </summary>
    void Transfer() => ViewModel.TransferProfile(idInput.Text, pinInput.Text);

    /// <summary>A fox that looks up from below while a PIN is visible, and hides as soon as the player clicks into a field.</summary>
    sealed class NosyFox : Node
    {
        /// <summary>
        /// Measured from the lower edge of the clipping box, upwards. At -350 the figure of 330 is
        /// completely below it. The shown position adds the space below the panel again, so that
        /// 330 - 196 = 134 of the fox rise above the panel's edge.
        /// </summary>
        const float Hidden = -350, Shown = -196 + SpaceBelowPanel;

        readonly FigureNode fox = new(Figures.Find("filchfur")) { Size = new(330, 330), PinnedTo = Anchors.BottomLeft, Position = new(40, Hidden) };

        public NosyFox()
        {
            // In a high window, the area below the canvas is visible too.
            (Size, ClipsChildren, IgnoresPointer) = (new(400), true, true);
            Children = [fox];
        }

        public bool IsPeeking
        {
            get;
            set
            {
                // OnUpdate assigns this again and again. Without the check each pass would start
                // the movement anew, and the delay of 1.2 would never run out.
                if (field == value)
                    return;
                field = value;
                if (value)
                    fox.MoveYTo(Shown, .7, Ease.OutBack).After(1.2).InRealTime();
                else
                    fox.MoveYTo(Hidden, .15).InRealTime();
            }
        }
    }
}
