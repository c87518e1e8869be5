namespace Engine.Text;

enum TextClusterKind : byte
{
    Letters,
    Space,
    Sprite,
    LineEnd,
}
