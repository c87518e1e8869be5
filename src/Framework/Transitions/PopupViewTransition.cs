namespace Brindlefog.Framework;

/// <summary>Grows a little too large and settles.</summary>
public sealed class PopupViewTransition() : ScaleViewTransition((1.1f, 3), (1, 2));
