namespace Brindlefog;

public sealed partial class LoadingScreenUI
{
    [VMView<LoadingScreenUI>(DestroyOnHide = true)]
    public sealed class VM : ViewModel
    {
        readonly Initializer initializer;
        readonly PropertyBinding binding = new();

        public VM(Initializer initializer)
        {
            this.initializer = initializer;
            binding
                .Register(nameof(Initializer.InitializationStep), () => onPropertyChanged(nameof(Step)))
                .Register(nameof(Initializer.ConfigData), () => onPropertyChanged(nameof(Version)))
                .Bind(initializer);
        }

        /// <summary>Whether the screen was dark before: then it grows light slowly.</summary>
        public bool ComesOutOfTheDark { get; set; }

        public InitializationStep Step => initializer.InitializationStep;

        /// <summary>Two short lines, as those of the player: the bar leaves little room on a narrow window.</summary>
        public string Version => initializer.VersionInfo.Replace("] ", "]\n");

        /// <summary>Enough for the support to find the player; the PIN is nobody's business who looks over a shoulder.</summary>
        public string Player => initializer.UserId is { } id ? $"ID {id}\nPIN ••••" : "";

        protected override void onDispose() => binding.Free(initializer);
    }
}
