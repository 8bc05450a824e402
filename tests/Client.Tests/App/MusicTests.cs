namespace Client.Tests.App;

public class MusicTests : ClientTest
{
    [Fact]
    public void The_tunes_play_in_turn_with_a_rest_between_and_go_on_another_evening()
    {
        Assert.Same(Music.CreateClip(Music.Tracks[0]), Playing());
        var first = Band.Clip!;
        Wait(first.SampleCount / (float)first.SampleRate + 3, 0.25f);
        Assert.False(Band.IsPlaying);
        Wait(9, 0.25f);
        Assert.Same(Music.CreateClip(Music.Tracks[1]), Playing());
        Restart();
        Assert.Same(Music.CreateClip(Music.Tracks[2]), Playing());
    }

    static SoundSource Band => AudioSystem.Instance!.Node.Get<SoundSource>()!;

    /// <summary>The band tunes its instruments on another thread.</summary>
    SoundClip? Playing()
    {
        for (var i = 0; i < 3000 && !Band.IsPlaying; i++)
        {
            Wait(0.01);
            Thread.Sleep(10);
        }
        return Band.Clip;
    }
}
