namespace Gallery;

/// <summary>Two squads fight it out in the forest.</summary>
sealed class Fight() : Entry("Fights")
{
    public override double Ready => 6;

    public override Node Create() => new Arena(SampleFight.Create(7), Backgrounds.FOREST);

    /// <summary>Moves a fight on and shows it.</summary>
    sealed class Arena : Node
    {
        readonly Battle battle;

        public Arena(Battle battle, Backgrounds background)
        {
            this.battle = battle;
            PinnedTo = Anchors.Fill;
            var world = new BattleWorld(background);
            world.Show(battle);
            Children = [world];
            battle.Start();
        }

        protected override void OnUpdate() => battle.Update(Stage!.Loop.DeltaTime);
    }
}
