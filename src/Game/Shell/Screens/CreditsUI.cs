namespace Brindlefog;

public sealed class CreditsUI : View<CreditsUI.VM>
{
    public CreditsUI() => Children =
    [
        new Darkness(),
        new PopupFrame(LC.CREDITS_TITLE, new Column(Measures.Gap)
        {
            Padding = new(44, 0, 44, 16),
            Children =
            [
                new Image("title") { Width = 640 },
                new DynamicFont(FontStyle.Description, LC.CREDITS_DESCRIPTION) { Horizontal = HorizontalAlignment.Center, MaxSize = new(720, float.PositiveInfinity) },
                new Row(16)
                {
                    new LinkButton(LC.CREDITS_STUDIO, LC.CREDITS_STUDIO_LINK),
                    new LinkButton(LC.CREDITS_PUBLISHER, LC.CREDITS_PUBLISHER_LINK),
                },
            ],
        }, () => ViewModel.Close())
        {
            Place = Anchors.Center,
            IsWatched = true,
            Children = [new PopupViewTransition { EnterDuration = .25, ExitDuration = .15 }],
        },
    ];

    [VMView<CreditsUI>(IsOverlay = true)]
    public sealed class VM(IViews views) : ViewModel
    {
        public override void Close() => views.NavigateBack();
    }
}
