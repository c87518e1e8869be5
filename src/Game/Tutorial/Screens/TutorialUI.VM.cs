namespace Brindlefog;

/// <summary>Shows the current step above all screens.</summary>
public static class TutorialUI
{
    public sealed class VM : ViewModel
    {
        readonly IReadOnlyList<TutorialStepUIViewModel> steps;
        readonly IViews views;
        TutorialStepUIViewModel? current;

        public VM(TutorialScreens game, IViews views)
        {
            this.views = views;
            var tutorial = game.Features.Tutorial;
            steps = [.. tutorial.Steps.Select(step => TutorialSteps.Create(step, game)).OfType<TutorialStepUIViewModel>()];
            foreach (var step in steps)
                step.Wait();
            observe(tutorial, its => Run(its.CurrentStep));
        }

        protected override void onDispose()
        {
            foreach (var step in steps)
                step.Dispose();
        }

        void Run(TutorialStep? step)
        {
            if (current is { } former)
            {
                current = null;
                former.End();
                views.Hide(former);
            }
            var next = steps.FirstOrDefault(known => known.Step == step);
            if (next is null)
                return;
            Log.Info($"Tutorial: {step}");
            current = next;
            next.Prepare();
            // A step that is impossible or already done was skipped by now.
            if (current == next)
                views.Show(next);
        }
    }
}
