namespace Engine;

enum CaretMove
{
    /// <summary>One character towards the end of the text, which is to the left in a right-to-left script.</summary>
    Forward,
    Back,
    WordForward,
    WordBack,
    LineStart,
    LineEnd,
    TextStart,
    TextEnd,
}
