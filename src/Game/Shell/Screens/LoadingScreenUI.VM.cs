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

        /// <summary>Whether the screen was dark before. If so, the loading screen fades in slowly.</summary>
        public bool FadesIn { get; set; }

        public InitializationStep Step => initializer.InitializationStep;

        /// <summary>Two short lines, because the progress bar leaves little space in a narrow window.</summary>
        public string Version => initializer.VersionInfo.Replace("] ", "]\n");

        /// <summary>Enough for the support to find the player. The PIN is hidden, in case somebody else sees the screen.</summary>
        public string Player => initializer.UserId is { } id ? $"ID {id}\nPIN ••••" : "";

        protected override void onDispose() => binding.Free(initializer);
    }
}
