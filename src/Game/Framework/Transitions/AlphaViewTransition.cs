/*
 * Fades a view to full alpha when it enters and to zero when it leaves, each over its own
 * duration.
 */
using Engine.Motion;

namespace Brindlefog.Framework.Transitions;

public sealed class AlphaViewTransition : ViewTransition
{
    protected override void OnCreated()
    {
        base.OnCreated();
        // Set once for both directions, so that overlapping layers do not shine through each other
        // halfway.
        Target.FadesAsOne = true;
    }

    protected override void OnCreateEnterSequence(Sequence sequence) => sequence.Append(Target.FadeTo(1, EnterDuration));

    protected override void OnCreateExitSequence(Sequence sequence) => sequence.Append(Target.FadeTo(0, ExitDuration));
}
