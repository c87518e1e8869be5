/*
 * Shows the guild chat as a list that follows the latest message until the player scrolls up. Show
 * subscribes to the view model's message list; its events set a flag, which OnUpdate turns into
 * fresh date headings and the right empty or loading note. OnUpdate also controls scrolling in a
 * fixed order: it holds the anchored message still, then follows or releases the bottom, and
 * finally stores the anchor for the next frame. Arrange makes room for the fireplace and for the
 * notice about a lost connection.
 */
namespace Brindlefog;

/// <summary>The guild's chat beside a fireplace.</summary>
public sealed partial class MyGuildChatUI : View<MyGuildChatUI.VM>
{
    /// <summary>Below this width there is no fireplace, and the emblem is beside the input field.</summary>
    const float MinWidthWithFire = 1300;

    const float FireWidth = 540, FlamesBottom = 748, BenchHeight = 180, NoticeHeight = 72;

    /// <summary>Leaves space for the currency bar.</summary>
    const float Top = 116;

    readonly Node fireplace;
    /// <summary>
    /// The vertical scale swings between 1 and .91 (1 − .045 × 2) with a period of .8. Scaling
    /// around FlamesBottom keeps the base of the fire in place while the tips move.
    /// </summary>
    readonly AnimatedSprite flames = new("guild/fire")
    {
        Transform = static (canvas, time) => canvas.Scale(1, 1 - .045f * (1 + MathF.Sin(time * MathF.Tau / .8f)), 0, FlamesBottom),
    };
    readonly Image emblemDisplay = new() { Size = new(200) }, smallEmblem = new() { Size = new(104) };
    readonly Column lines = new(22) { Align = Alignment.Stretch, Padding = new(4, 24, 24, 40) };
    readonly BetterListView<ChatMessageUI, ChatMessage> messages;
    readonly ScrollArea scrollView;
    readonly RoundButton scrollToBottomBtn;
    readonly MapAlert scrollToBottomAlert = new() { PinnedTo = Anchors.TopRight, Pivot = new(.5f), Position = new(-8, -8) };
    readonly NineSlicePanel bench;
    readonly TextField inputField = new() { LengthLimit = GuildChatService.MaxMessageLength, Grow = 1 };
    readonly Plate noConnection;
    readonly SpeechBubble emptyNote;
    readonly LoadingSpinner loading = new() { PinnedTo = Anchors.Center };
    /// <summary>
    /// The list whose events are subscribed to. Kept so that Unsubscribe detaches from the same
    /// list that Show attached to.
    /// </summary>
    ObservableList<ChatMessage>? shownMessages;
    /// <summary>
    /// The first flag tells whether the view sticks to the latest message. The second postpones
    /// work to OnUpdate, so several messages in one frame cause a single pass over the entries.
    /// </summary>
    bool isAutoScrollToBottomEnabled = true, haveMessagesChanged;

    /// <summary>
    /// The message in the middle of the view and its distance from the top of the list, both in the previous frame. Null unless the player has
    /// scrolled up.
    /// </summary>
    (Node Line, float Offset)? anchor;

    public MyGuildChatUI()
    {
        this.Fill();
        messages = new(() => new(ViewModel));
        lines.Add(messages);
        scrollView = new ScrollArea { Content = lines };
        scrollView.Add(new ScrollBars());
        scrollView.Add(loading);
        inputField.Placeholder = Localizer.L(LC.GUILD_CHAT_MSG_PLACEHOLDER);
        inputField.Changed = text => ViewModel.InputMessage = text;
        inputField.Submitted = _ => SendMessage();
        Children =
        [
            (fireplace = new Node
            {
                Size = new(560, 800),
                LayoutScale = FireWidth / 560,
                Children =
                [
                    new Image("guild/fireplace").At(0, 0),
                    flames.At(0, 0),
                    new Image("guild/fire_front").At(0, 0),
                    emblemDisplay.At(180, 68),
                ],
            }),
            scrollView,
            (emptyNote = new SpeechBubble(LC.GUILD_CHAT_EMPTY)
            {
                MaxSize = new(560, float.PositiveInfinity), TailSide = SpeechBubble.Side.Left, TailPosition = .2f, PinnedTo = Anchors.TopLeft, Pivot = new(0, 1),
            }),
            (noConnection = new Plate(10)
            {
                Children =
                [
                    new Row(14)
                    {
                        Children = [new LoadingSpinner(48), new DynamicFont(FontStyle.DescriptionLight, LC.CONNECTION_POPUP_DESCRIPTION) { Shrinks = true }],
                    },
                ],
            }),
            (scrollToBottomBtn = new RoundButton(ButtonColor.Grey, "arrowleft", ScrollToBottom) { IconRotation = 90 }),
            (bench = new NineSlicePanel("guild/bench", new(60, 0), new(36, 46, 30, 20))
            {
                Children =
                [
                    new Row(24)
                    {
                        Children = [smallEmblem, inputField, new TextButton(ButtonColor.Gold, clicked: SendMessage) { Icon = "chat", Size = new(216, 100) }],
                    },
                ],
            }),
        ];
        scrollToBottomBtn.Add(scrollToBottomAlert);
        Observe(vm => (emblemDisplay.Picture, smallEmblem.Picture) = (vm.Emblem, vm.Emblem));
        // Set without notification, because Changed writes to InputMessage and would otherwise
        // send the value straight back to the view model.
        Observe(vm => inputField.SetWithoutNotify(vm.InputMessage));
        Observe(vm => ShowConnection(vm.IsConnected));
        // Reacts to the connection and the history only. A change in the number of messages
        // reaches ShowEmptyNote through haveMessagesChanged and OnUpdate.
        Observe(vm => ShowEmptyNote(vm.IsConnected, vm.IsHistoryLoaded));
        Observe(vm => Show(vm.Messages));
    }

    protected override void Arrange(Vector2 space)
    {
        var hasFire = space.X >= MinWidthWithFire;
        fireplace.Active = hasFire;
        smallEmblem.Active = !hasFire;
        fireplace.At(0, 96);
        var left = hasFire ? FireWidth + 18 : 0;
        // Without a connection the list starts at 116 + 72 = 188, which frees the strip that the
        // notice occupies.
        var top = noConnection.Active ? Top + NoticeHeight : Top;
        // The top offset cancels out, so the list ends 8 below the upper edge of the bench whether
        // or not the notice is shown.
        scrollView.Size = new(space.X - left, space.Y - top - BenchHeight + 8);
        scrollView.At(left, top);
        emptyNote.Position = new(left + 40, -250);
        noConnection.Size = new(space.X - left - 20, NoticeHeight);
        noConnection.At(left, Top);
        scrollToBottomBtn.At(space.X - 92, space.Y - BenchHeight - 104);
        bench.Size = new(space.X, BenchHeight);
        bench.At(0, space.Y - BenchHeight);
        base.Arrange(space);
    }

    protected override void OnUpdate()
    {
        if (haveMessagesChanged)
        {
            haveMessagesChanged = false;
            ShowEmptyNote(ViewModel.IsConnected, ViewModel.IsHistoryLoaded);
            UpdateDates();
        }
        // Keep the text in place for a player who has scrolled up, when older messages are removed or the window's width changes the line breaks.
        if (anchor is var (line, offset) && !line.IsDestroyed && !isAutoScrollToBottomEnabled && OffsetOf(line) - offset is <= -1 or >= 1)
            scrollView.Shift(new(0, OffsetOf(line) - offset));
        // Measured after the correction above, so that a shift isn't mistaken for the player's
        // scrolling. The tolerance of 4 accepts a position that is not quite at the end.
        var isAtBottom = scrollView.Offset.Y >= scrollView.LargestOffset.Y - 4;
        // While the list moves, its position sets the flag: leaving the bottom stops the following
        // and reaching it resumes it. While it rests, the flag sets the position, so the view
        // follows when a new message makes the content longer.
        if (scrollView.IsMoving)
            isAutoScrollToBottomEnabled = isAtBottom;
        else if (isAutoScrollToBottomEnabled && !isAtBottom)
            scrollView.Offset = scrollView.LargestOffset;
        scrollToBottomBtn.Active = !isAutoScrollToBottomEnabled;
        if (isAutoScrollToBottomEnabled)
            scrollToBottomAlert.DeactivateAlert();
        // Taken last, after all scrolling of this frame, so the next frame compares against what
        // the player really saw. While the view follows the bottom there is nothing to hold.
        anchor = !isAutoScrollToBottomEnabled && FindMiddleMessage() is { } middle ? (middle, OffsetOf(middle)) : null;
    }

    /// <summary>Each visit starts at the latest message.</summary>
    protected override void OnShown() => isAutoScrollToBottomEnabled = true;

    /// <summary>
    /// The message list comes from the view model and may outlive this view, whose handlers must
    /// not be called after its destruction.
    /// </summary>
    protected override void OnDestroyed() => Unsubscribe();

    void SendMessage()
    {
        // A player who had scrolled up is taken back to the bottom to see the message just sent.
        isAutoScrollToBottomEnabled = true;
        ViewModel.SendMessage();
        inputField.Focus();
    }

    /// <summary>
    /// Doesn't touch the auto-scroll flag. OnUpdate sets it when it finds the list moving and at
    /// the bottom.
    /// </summary>
    void ScrollToBottom() => scrollView.ScrollTo(scrollView.LargestOffset);

    void Show(ObservableList<ChatMessage> newMessages)
    {
        // The same list needs no second setup, since its changes arrive as events. Continuing
        // would throw a player who has scrolled up back to the bottom.
        if (shownMessages == newMessages)
            return;
        // Has to run before shownMessages is replaced, because it detaches from the list in that
        // field. On the first call the field is null and nothing happens.
        Unsubscribe();
        shownMessages = newMessages;
        newMessages.OnAdded += OnMessageAdded;
        newMessages.OnRemoved += OnMessageRemoved;
        messages.Setup(newMessages);
        (isAutoScrollToBottomEnabled, haveMessagesChanged) = (true, true);
    }

    void Unsubscribe()
    {
        shownMessages?.OnAdded -= OnMessageAdded;
        shownMessages?.OnRemoved -= OnMessageRemoved;
    }

    void OnMessageAdded(ChatMessage message, int index)
    {
        haveMessagesChanged = true;
        // No sound for messages from the history.
        if (ViewModel.IsHistoryLoaded)
            Sounds.Play("Message");
        // The alert on the button is only for players who have scrolled up; OnUpdate clears it as
        // soon as the view follows the bottom again.
        if (!isAutoScrollToBottomEnabled)
            scrollToBottomAlert.ActivateAlert();
    }

    void OnMessageRemoved(ChatMessage message) => haveMessagesChanged = true;

    /// <summary>The message in the middle of the view.</summary>
    Node? FindMiddleMessage()
    {
        var middle = scrollView.CanvasCenter.Y;
        // Canvas Y grows upwards, so Bounds.Min is an entry's lower edge. Entries run from top to
        // bottom, and the first one reaching below the middle is the one wanted. Null if none
        // does.
        return messages.Entries.FirstOrDefault(line => line.LocalToCanvas(line.Bounds.Min).Y < middle);
    }

    /// <summary>
    /// Distance between the upper edges of the list and the line. If 200 of older messages above it
    /// vanish, 900 becomes 700 and OnUpdate shifts the view by −200.
    /// </summary>
    float OffsetOf(Node line) => lines.LocalToCanvas(lines.Bounds.Max).Y - line.LocalToCanvas(line.Bounds.Max).Y;

    void ShowConnection(bool isConnected)
    {
        noConnection.Active = !isConnected;
        // Arrange derives the top of the list from the notice's Active flag, so a change of the
        // flag needs a new layout.
        InvalidateMeasure();
    }

    /// <summary>Tells an empty chat from one that isn't loaded yet.</summary>
    void ShowEmptyNote(bool isConnected, bool isHistoryLoaded)
    {
        // An empty chat shows the note once the history is loaded, and the spinner while it is
        // loading. Without a connection the spinner stays off, as the notice has its own.
        var isEmpty = messages.Entries.Count == 0;
        emptyNote.Active = isEmpty && isHistoryLoaded;
        loading.Active = isEmpty && isConnected && !isHistoryLoaded;
    }

    void UpdateDates()
    {
        // Null differs from every date, so the first entry always shows its day.
        DateTime? day = null;
        foreach (var line in messages.Entries)
        {
            // Days are compared in local time: messages at 23:50 and 00:10 on the player's clock
            // belong to different days, and the second gets a date.
            var sent = line.Message.CreatedAt.ToLocalTime().Date;
            line.ShowsDate = sent != day;
            day = sent;
        }
    }
}
