/*
 * Names the mouse buttons; SdlInput shifts a bit by these values, so they must stay below 32.
 */
namespace Engine;

public enum PointerButton
{
    Left,
    Middle,
    Right,
    Back,
    Forward,
}
