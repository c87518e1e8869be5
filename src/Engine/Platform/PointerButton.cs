namespace Engine.Platform;

public enum PointerButton
{
    Left,
    Middle,
    Right,
    Back,
    Forward,
}
