/*
 * Shows the armoury without artefacts, by overriding Fill to add none.
 */
namespace Gallery;

sealed class ArmouryEmpty : Armoury
{
    protected override void Fill(Features features) { }
}
