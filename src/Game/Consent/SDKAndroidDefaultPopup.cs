/*
 * Builds the pages of the consent popup. The constructor observes the view model, and ShowPage
 * replaces the whole content with the nodes for its current page: the speech with two buttons, the
 * list of switches, or the age question. Buttons and switches only call the view model, so this
 * part keeps no answers of its own.
 */
namespace Brindlefog;

/// <summary>The butler asks for consent to third-party services, on every system.</summary>
public sealed partial class SDKAndroidDefaultPopup : ButlerPopup<SDKAndroidDefaultPopup.VM>
{
    public SDKAndroidDefaultPopup() => Observe(vm => ShowPage(vm.CurrentPage));

    /// <summary>
    /// Every page other than Start and Configure ends at the age question, so a new page needs its
    /// own case here.
    /// </summary>
    void ShowPage(Page page) => SetContent(page switch
    {
        Page.Start => CreateStart(),
        Page.Configure => CreateConfigure(),
        _ => [CreateAge()],
    });

    Node[] CreateStart() =>
    [
        new ButlerSpeech(LC.CONSENT_TEXT),
        TextLink.ToPrivacyPage(),
        new Row(24)
        {
            Children =
            [
                new TextButton(ButtonColor.Grey, LC.CONSENT_CONFIGURE, () => ViewModel.Configure()) { MinSize = new(300, 0) },
                new TextButton(ButtonColor.Gold, LC.CONSENT_ACCEPT, () => ViewModel.CloseWindow()) { MinSize = new(340, 0) },
            ],
        },
    ];

    Node[] CreateConfigure()
    {
        var rows = new Column(14) { Align = Alignment.Stretch };
        if (ViewModel.HasHighlights)
            rows.Add(new DynamicFont(FontStyle.DescriptionLight, LC.CONSENT_HIGHLIGHT));
        // With only one service, a switch for all would do the same.
        if (ViewModel.Toggles.Count > 1)
            rows.Add(CreateSelectAll());
        // Both groups are added without a check, because SDKToggleTitleHelper hides itself if it
        // gets no toggles. The filters are opposites, so each toggle lands in exactly one group.
        rows.Add(
        [
            new SDKToggleTitleHelper(LC.CONSENT_DATA, ViewModel.Toggles.Where(toggle => !IsForAds(toggle))),
            new SDKToggleTitleHelper(LC.CONSENT_ADS, ViewModel.Toggles.Where(IsForAds)),
        ]);
        return
        [
            rows,
            TextLink.ToPrivacyPage(),
            new TextButton(ButtonColor.Gold, LC.POPUP_BUTTON_OK, () => ViewModel.CloseWindow()) { MinSize = new(240, 0) },
        ];
    }

    /// <summary>
    /// Anything not named here is listed below the data title, such as GoogleFirebase.
    /// </summary>
    static bool IsForAds(SDKToggleHelper.VM toggle) => toggle.Identifier is SDKIdentifier.EngineAds or SDKIdentifier.AdvertSDK;

    /// <summary>
    /// The switch starts on only if all toggles are on: with three of four it starts off, and the
    /// first flip turns on the rest.
    /// </summary>
    Row CreateSelectAll() => new(16)
    {
        Children =
        [
            new DynamicFont(FontStyle.Description, LC.CONSENT_SELECT_ALL) { Grow = 1, Color = Palette.Gold },
            new ToggleSwitch(ViewModel.Toggles.All(toggle => toggle.IsOn), isOn => ViewModel.ToggleAll(isOn)),
        ],
    };

    AgeVerificationView CreateAge()
    {
        var view = new AgeVerificationView();
        view.Setup(ViewModel.AgeVerification);
        return view;
    }
}
