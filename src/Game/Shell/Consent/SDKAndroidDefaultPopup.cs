/*
 * Asks for consent on one of four pages: start, configuration, age or refusal. The view model owns
 * the current page and the answers. Whenever its page changes, Show empties the talk column and
 * builds the new page from scratch, while the butler beside it stays. The buttons only call the
 * view model, except on the refusal page, where the button quits the game.
 */
namespace Brindlefog;

/// <summary>The butler asks whether a few helpers may come in. There is no way around an answer.</summary>
public sealed partial class SDKAndroidDefaultPopup : Popup<SDKAndroidDefaultPopup.VM>
{
    /// <summary>A talk takes this much across beside the butler.</summary>
    const float Talk = 690;

    readonly Node butler = new FigureNode(Figures.Find("duskworth")) { Size = new(390, 460) };
    readonly Column talk = new(30) { Width = Talk };
    readonly Row room;

    public SDKAndroidDefaultPopup() : base(LC.CONSENT_INIT_TITLE)
    {
        // Lies 100 above the loading screen's order, so that loading doesn't cover the question.
        Order = InitializerUI.LoadingOrder + 100;
        KeepsBackKey = true;
        Frame.Closed = null;
        Content = room = new Row(20) { Padding = new(20, 0, 8, 0), Children = [butler, talk] };
        Follow(vm => Show(vm.CurrentPage));
        // Changes only the button's visibility. Rebuilding the page for this would destroy the
        // field in which the player is typing.
        Follow(vm => Allow(vm.CanConfirmAge));
    }

    /// <summary>
    /// Null on every page but the one for the age, so Allow has nothing to change there.
    /// </summary>
    PillowButton? ConfirmAge { get; set; }

    void Show(Page page)
    {
        talk.DestroyChildren();
        // The button was destroyed with its page. The reference must go before the new page is
        // created, because CreateAge sets it again.
        ConfirmAge = null;
        talk.Add(page switch
        {
            Page.Start => CreateStart(),
            Page.Configure => CreateConfigure(),
            Page.Age => CreateAge(),
            _ => CreateRefusal(),
        });
    }

    Node[] CreateStart() =>
    [
        Say(LC.CONSENT_TEXT),
        CreateLink(),
        new Row(24)
        {
            Children =
            [
                new PillowButton(PillowColor.Grey, LC.CONSENT_CONFIGURE, () => ViewModel.Configure()) { MinSize = new(300, 0) },
                new PillowButton(PillowColor.Gold, LC.CONSENT_ACCEPT, () => ViewModel.CloseWindow()) { MinSize = new(340, 0) },
            ],
        },
    ];

    Node[] CreateConfigure()
    {
        // Headings and switches share one stretched column, so that they take the same width.
        var rows = new Column(14) { Align = Alignment.Stretch };
        if (ViewModel.HasHighlights)
            rows.Add(new DynamicFont(FontStyle.DescriptionLight, LC.CONSENT_HIGHLIGHT));
        // One switch for one service would say the same twice.
        if (ViewModel.Toggles.Count > 1)
            rows.Add(CreateSelectAll());
        AddGroup(LC.CONSENT_DATA, isAboutAds: false);
        AddGroup(LC.CONSENT_ADS, isAboutAds: true);
        return
        [
            rows,
            CreateLink(),
            new PillowButton(PillowColor.Gold, LC.POPUP_BUTTON_OK, () => ViewModel.CloseWindow()) { MinSize = new(240, 0) },
        ];

        void AddGroup(string title, bool isAboutAds)
        {
            // The pattern is evaluated before the comparison. For the ads group it keeps the two
            // ad identifiers, for the data group all others, so each toggle appears exactly once.
            var toggles = ViewModel.Toggles.Where(toggle => toggle.Identifier is SDKIdentifier.EngineAds or SDKIdentifier.AdvertSDK == isAboutAds).ToList();
            // A group without services gets no heading either.
            if (toggles.Count == 0)
                return;
            rows.Add(new DynamicFont(FontStyle.Description, title));
            foreach (var toggle in toggles)
            {
                var row = new SDKToggleHelper();
                row.Setup(toggle);
                rows.Add(row);
            }
        }
    }

    /// <summary>
    /// Starts switched on only if every toggle is on: with two of three on, it starts off.
    /// </summary>
    Row CreateSelectAll() => new(16)
    {
        Children =
        [
            new DynamicFont(FontStyle.Description, LC.CONSENT_SELECT_ALL) { Grow = 1, Color = Palette.Gold },
            new ToggleSwitch(ViewModel.Toggles.All(toggle => toggle.IsOn), isOn => ViewModel.ToggleAll(isOn)),
        ],
    };

    /// <summary>
    /// The button takes its first visibility from the view model, because Allow can't reach it
    /// before it exists. Submitting the field calls the same ConfirmAge as the button.
    /// </summary>
    Node[] CreateAge() =>
    [
        Say(LC.CONSENT_AGE),
        new Row(24)
        {
            Children =
            [
                new TextField(3, text => ViewModel.AgeText = text) { Width = 300, Placeholder = Localizer.L(LC.CONSENT_ENTER_AGE), Submitted = _ => ViewModel.ConfirmAge() },
                (ConfirmAge = new PillowButton(PillowColor.Gold, LC.POPUP_BUTTON_OK, () => ViewModel.ConfirmAge()) { MinSize = new(240, 0), IsVisible = ViewModel.CanConfirmAge }),
            ],
        },
        CreateLink(),
    ];

    static Node[] CreateRefusal() => [Say(LC.CONSENT_TOO_YOUNG), new PillowButton(PillowColor.Gold, LC.POPUP_BUTTON_OK, Game.Quit) { MinSize = new(240, 0) }];

    static SpeechBubble Say(string key) => new(key) { TailSide = SpeechBubble.Side.Left, TailAt = .6f };

    static TextLink CreateLink() => new(LC.CONSENT_INFO, LC.POPUP_SETTINGS_DATA_PRIVACY_LINK);

    void Allow(bool canConfirmAge) => ConfirmAge?.IsVisible = canConfirmAge;
}
