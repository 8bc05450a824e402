using System.Collections;

namespace Client.Tests.World;

public class WalkerTests : ClientTest
{
    /// <summary>
    /// Whoever has to turn first does not take that for an obstacle. Else he would cut the next corner, through a lion's home.
    /// </summary>
    [Theory]
    [InlineData(3, -6)]
    [InlineData(0, 6)]
    [InlineData(-6, 0)]
    public void A_way_goes_on_around_the_corner(float ahead, float aside)
    {
        var walker = new Node("walker").Add<Passerby>();
        walker.Ways.AddRange([new(0, 0, 20), new(aside, 0, 20 + ahead)]);
        for (var i = 0; i < 600 && walker.Ways.Count > 0; i++) Wait(0.05, 0.05f);
        Assert.Empty(walker.Ways);
        Assert.True(walker.Missed < 1.01f, $"He stopped {walker.Missed} before his goal.");
    }

    sealed class Passerby : Walker
    {
        public List<Vector3> Ways { get; } = [];

        /// <summary>How far from a goal he went on to the next at most.</summary>
        public float Missed { get; private set; }

        protected internal override void OnStart()
        {
            var guest = Models.Families.Values.SelectMany(family => family).First(model => model.Name.StartsWith("Visitor_"));
            Embody(guest.Name, Sizes.Person);
            Run(Walk());
        }

        IEnumerator Walk()
        {
            while (Ways.Count > 0)
            {
                yield return WalkTo(Ways[0], near: 1, on: true);
                Missed = Math.Max(Missed, Vector3.Distance(Node.Position, Ways[0]));
                Ways.RemoveAt(0);
            }
        }
    }
}
