/*
 * Drives random actors through 4000 rounds of ten frames and checks that their lifecycle callbacks
 * keep a legal order. Meddle starts a few random actions, the callbacks these set off may act
 * again through React, and each callback checks its actor's flags. Broken rules gather in the
 * static Faults list, which the test reads after every frame. Scene reloads run Begin again, which
 * starts the shared list of objects afresh.
 */
namespace Engine.Tests.Running;

/// <summary>Objects that create, hide, move, copy and destroy each other in the middle of their callbacks, and reload the scene.</summary>
public sealed class LifecycleFuzzTests : WithoutErrors
{
    [Fact]
    public void Callbacks_stay_in_order_under_random_reentrant_changes()
    {
        using var game = Stage.Play(_ => RandomActor.Begin());
        for (var round = 1; round <= 4000; round++)
        {
            // The round number is the seed, and a failure names it. The frame after the last
            // reload still drew from the preceding dice, so one seed run alone need not start from
            // the same state.
            RandomActor.Dice = new Random(round);
            for (var frame = 0; frame < 10; frame++)
            {
                RandomActor.Meddle();
                game.Frame();
                Assert.Equal("", string.Join(", ", RandomActor.Faults.Select(fault => $"round {round}: {fault}")));
            }

            Assert.All(Scenes.All<RandomActor>(), animal => Assert.Equal(animal.Object.IsActive && animal.Enabled, animal.IsAwake));
            // Actors that were told to survive would outlast the reload and pile up from round to
            // round.
            foreach (var survivor in Scenes.All<RandomActor>())
                survivor.Object.Destroy();

            Scenes.Reload();
            game.Frame();
        }
    }

    sealed class RandomActor : Component
    {
        public static readonly List<string> Faults = [];
        /// <summary>
        /// Destroyed objects stay listed until Begin clears the list, so Act also picks dead ones.
        /// </summary>
        static readonly List<SceneObject> all = [];
        static int callsLeft;

        bool wasCreated;
        bool isDead;

        public static Random Dice { get; set; } = new(0);

        public bool IsAwake { get; private set; }

        public static void Begin()
        {
            all.Clear();
            for (var i = 0; i < 5; i++)
                all.Add(new SceneObject($"{i}").Add<RandomActor>());
        }

        public static void Meddle()
        {
            // The budget covers these three actions and everything that callbacks add to them, in
            // the next frame too. It bounds the recursion from Act through callbacks back to Act.
            callsLeft = 60;
            for (var i = 0; i < 3; i++)
                Act();
        }

        protected override void WhenCreated()
        {
            Check(!wasCreated && !isDead, "was created twice");
            wasCreated = true;
            React();
        }

        protected override void WhenActive()
        {
            Check(wasCreated && !IsAwake && !isDead && Object.IsActive && Enabled, "woke out of turn");
            // Set before React, which may hide this very actor and so enter WhenInactive, where
            // IsAwake has to be true already.
            IsAwake = true;
            React();
        }

        protected override void WhenStarted() => Check(IsAwake, "started asleep");

        protected override void EachFrame()
        {
            Check(IsAwake && Object.IsActive && Enabled, "had a frame asleep");
            React();
        }

        protected override void WhenInactive()
        {
            Check(IsAwake && !isDead, "fell asleep out of turn");
            IsAwake = false;
            React();
        }

        protected override void WhenDestroyed()
        {
            Check(wasCreated && !IsAwake && !isDead, "died out of turn");
            isDead = true;
        }

        static void React()
        {
            if (Dice.Next(3) == 0)
                Act();
        }

        static void Act()
        {
            if (--callsLeft < 0)
                return;

            var one = all[Dice.Next(all.Count)];
            var other = all[Dice.Next(all.Count)];
            switch (Dice.Next(22))
            {
                case < 4: one.SetActive(false); break;
                case < 8: one.SetActive(true); break;
                case < 10: all.Add(new SceneObject($"{all.Count}", one).Add<RandomActor>()); break;
                // Moving an object below itself or its own descendant would make a loop. When the
                // guard fails, a roll of 10 or 11 falls through to the next case that fits:
                // toggling Enabled, or adding an actor if there is none.
                case < 12 when !IsIn(other, one): one.SetParent(other, keepPlace: false); break;
                case < 14 when one.Get<RandomActor>() is { } animal: animal.Enabled = !animal.Enabled; break;
                case < 16: one.Add<RandomActor>(); break;
                case < 18: one.Get<RandomActor>()?.Remove(); break;
                case 18: one.Destroy(); break;
                case 19: one.DestroyNow(); break;
                case 20: one.Survive(); break;
                case 21: Scenes.Reload(); break;
            }
        }

        static bool IsIn(SceneObject? thing, SceneObject top) => thing is not null && (thing == top || IsIn(thing.Parent, top));

        void Check(bool holds, string fault)
        {
            if (!holds)
                Faults.Add($"{Object.Path} {fault}");
        }
    }
}
