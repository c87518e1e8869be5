/*
 * Shows one guild's emblem, level, member count, creation date and motto in a popup, with one
 * button to join and one for support. The constructor builds the nodes once, and Setup then copies
 * the values of a view model into them. Those copies stay as they are until the next Setup, while
 * the join button observes the view model and follows it by itself.
 */
namespace Brindlefog;

public sealed partial class GuildDetailPopupUI : Popup<GuildDetailPopupUI.VM>
{
    readonly Image emblem = new() { Size = new(300) };
    readonly DynamicFont level = new(FontStyle.Title3) { HasOutline = false };
    readonly DynamicFont members = new(FontStyle.Value) { FontSize = 34 };
    readonly DynamicFont creationDate = new(FontStyle.DescriptionLight);
    readonly DynamicFont motto = new(FontStyle.Description)
    {
        Color = Palette.Ink, Markup = false, Width = 440, Horizontal = HorizontalAlignment.Center,
    };
    readonly Node paper;
    readonly TextButton join;

    public GuildDetailPopupUI()
    {
        Frame.HasPeeker = true;
        Content = new Column(36)
        {
            Padding = new(30, 26, 30, 10),
            Children =
            [
                new Row(56)
                {
                    Children =
                    [
                        emblem,
                        new Column(12)
                        {
                            Align = Alignment.Start,
                            Children =
                            [
                                level,
                                new Row(12) { Children = [new Icon("squad", 60), members] },
                                creationDate,
                                (paper = new Paper { Children = [new ScrollArea { Size = new(440, 150), Content = new Column { Children = [motto] } }] }),
                            ],
                        },
                    ],
                },
                new Stack
                {
                    Width = 860,
                    Children =
                    [
                        (join = new TextButton(ButtonColor.Gold, LC.GUILD_JOIN, () => ViewModel.Join()) { Size = new(372, 124), TextSize = 56 }),
                        new RoundButton(ButtonColor.Grey, "report", () => ViewModel.OpenSupport()) { PinnedTo = Anchors.Left, Active = GuildDialogs.HasSupport },
                    ],
                },
            ],
        };
        // Hidden and disabled together, whenever ShowJoinButton changes, also while the popup is
        // open.
        Observe(vm => join.IsVisible = join.IsEnabled = vm.ShowJoinButton);
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        // The name is text from outside, so it is escaped before it becomes the title. The motto
        // needs no escaping, as its font has markup turned off.
        Frame.Title = Markup.Escape(viewModel.NameText);
        emblem.Picture = viewModel.Emblem;
        (level.Text, members.Text, creationDate.Text) = (viewModel.LevelText, viewModel.MemberCountText, viewModel.CreationDateText);
        motto.Text = viewModel.DescriptionText;
        // Without a motto the whole paper goes, not only its text. DescriptionText may be empty
        // but not null, because its length is read.
        paper.Active = viewModel.DescriptionText.Length > 0;
    }

    sealed class Paper() : Stack(new EdgeInsets(30, 22))
    {
        protected override void OnDraw(DrawContext context)
        {
            // The outline is inset by 3 on each side: on a paper 500 wide it runs from 3 to 497.
            context.Canvas.DrawOutlinedBox(3, 3, Size.X - 6, Size.Y - 6, 18, Palette.Text);
        }
    }
}
