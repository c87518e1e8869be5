namespace Brindlefog;

/// <summary>The butler has something to ask. There is no way around an answer.</summary>
public abstract class ButlerPopup<VM> : Popup<VM> where VM : ViewModel
{
    /// <summary>A talk takes this much across beside the butler.</summary>
    const float Talk = 690;

    readonly Column talk = new(30) { Width = Talk };

    protected ButlerPopup() : base(LC.CONSENT_INIT_TITLE)
    {
        Layer = Layers.StartUpQuestions;
        KeepsBackKey = true;
        Frame.Closed = null;
        Content = new Row(20) { Padding = new(20, 0, 8, 0), Children = [new FigureNode(Figures.Find("duskworth")) { Size = new(390, 460) }, talk] };
        Add(new SDKSafeAreaFitter());
    }

    /// <summary>In place of what was talked of before.</summary>
    protected void TalkOf(params Node[] nodes)
    {
        talk.DestroyChildren();
        talk.Add(nodes);
    }
}

/// <summary>What he says.</summary>
sealed class ButlerSpeech : SpeechBubble
{
    public ButlerSpeech(string key) : base(key) => (TailSide, TailAt) = (Side.Left, .6f);
}
