/*
 * Offers clipboard text alone, without the rest of IWindow.
 */
namespace Engine;

public interface IClipboard
{
    string ClipboardText { get; set; }
}
