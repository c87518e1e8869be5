/*
 * Keeps the screen in line with the tutorial's current step. The constructor builds one view model
 * for each step whose name has a factory, lets them all watch for their start, and observes
 * CurrentStep. Show then ends and hides the previous view model before it prepares and shows the
 * next.
 */
namespace Brindlefog;

/// <summary>Shows the current step in front of all screens.</summary>
public static class TutorialUI
{
    public sealed class VM : ViewModel
    {
        readonly IReadOnlyList<TutorialStepUIViewModel> steps;
        readonly IViews views;
        TutorialStepUIViewModel? current;

        public VM(TutorialScreens screens, IViews views)
        {
            this.views = views;
            var tutorial = screens.Features.Tutorial;
            steps = [.. tutorial.Steps.Select(step => TutorialSteps.Create(step, screens)).OfType<TutorialStepUIViewModel>()];
            foreach (var step in steps)
                step.WatchForStart();
            observe(tutorial, its => Show(its.CurrentStep));
        }

        protected override void onDispose()
        {
            foreach (var step in steps)
                step.Dispose();
        }

        void Show(TutorialStep? step)
        {
            if (current is { } previous)
            {
                current = null;
                previous.End();
                views.Hide(previous);
            }
            var next = steps.FirstOrDefault(candidate => candidate.Step == step);
            if (next is null)
                return;
            Log.Info($"Tutorial: {step}");
            // Set before Prepare, which can move the tutorial on and so run Show again inside this
            // call. That inner run must find this step here to end it.
            current = next;
            next.Prepare();
            // A step that is impossible or already done was skipped by now.
            if (current == next)
                views.Show(next);
        }
    }
}
