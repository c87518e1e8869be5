namespace Brindlefog.Framework;

/// <summary>Lights a slot up while something hovers over it that may be dropped there.</summary>
public sealed class HighlightDropZoneBehaviour(Node? highlight, Func<bool> condition) : DropUI.IDropBehaviour
{
    public void OnEnter()
    {
        if (condition())
            highlight?.Active = true;
    }

    public void OnDrop() => highlight?.Active = false;

    public void OnExit() => highlight?.Active = false;
}
