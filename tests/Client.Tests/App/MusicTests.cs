namespace Client.Tests.App;

public class MusicTests : ClientTest
{
    [Fact]
    public void Tracks_play_in_turn_with_pauses_and_go_on_after_a_restart()
    {
        Assert.Same(Music.CreateClip(Music.Tracks[0]), WaitForTrack());
        var firstClip = MusicSource.Clip!;
        Wait(firstClip.SampleCount / (float)firstClip.SampleRate + 3, 0.25f);
        Assert.False(MusicSource.IsPlaying);
        Wait(9, 0.25f);
        Assert.Same(Music.CreateClip(Music.Tracks[1]), WaitForTrack());
        Restart();
        Assert.Same(Music.CreateClip(Music.Tracks[2]), WaitForTrack());
    }

    static SoundSource MusicSource => AudioSystem.Instance!.Node.Get<SoundSource>()!;

    /// <summary>The track is made on another thread.</summary>
    SoundClip? WaitForTrack()
    {
        for (var i = 0; i < 3000 && !MusicSource.IsPlaying; i++)
        {
            Wait(0.01);
            Thread.Sleep(10);
        }
        return MusicSource.Clip;
    }
}
