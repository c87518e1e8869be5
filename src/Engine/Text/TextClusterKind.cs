/*
 * Tells line breaking, truncation and placement how to treat a cluster.
 */
namespace Engine;

enum TextClusterKind : byte
{
    Letters,
    Space,
    Sprite,
    LineBreak,
}
