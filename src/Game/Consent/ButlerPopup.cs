namespace Brindlefog;

/// <summary>A popup in which the butler asks something. It can't be closed without an answer.</summary>
public abstract class ButlerPopup<VM> : Popup<VM> where VM : ViewModel
{
    /// <summary>Width of the content beside the butler.</summary>
    const float ContentWidth = 690;

    readonly Column content = new(30) { Width = ContentWidth };

    protected ButlerPopup() : base(LC.CONSENT_INIT_TITLE)
    {
        Layer = Layers.StartUpQuestions;
        BlocksBackKey = true;
        Frame.CloseClicked = null;
        Content = new Row(20) { Padding = new(20, 0, 8, 0), Children = [new FigureNode(Figures.Find("duskworth")) { Size = new(390, 460) }, content] };
        Add(new SDKSafeAreaFitter());
    }

    /// <summary>Replaces the content beside the butler.</summary>
    protected void SetContent(params Node[] nodes)
    {
        content.DestroyChildren();
        content.Add(nodes);
    }
}

/// <summary>The butler's speech bubble.</summary>
sealed class ButlerSpeech : SpeechBubble
{
    public ButlerSpeech(string key) : base(key) => (TailSide, TailPosition) = (Side.Left, .6f);
}
