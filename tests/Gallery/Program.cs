using Kestova.Engine;
using Kestova.Game.Ui;
using Kestova.Gallery;

Log.Written += line => Console.WriteLine(line.Text + line.Exception);
var watch = System.Diagnostics.Stopwatch.StartNew();
using var host = new HeadlessHost(621, 1104);
host.Stage.Root.Add(new Node("Canvas") { new Canvas(new(Theme.Width, Theme.Height)), BoardScene.Build() });
host.Frames(2);
host.SavePicture("/tmp/board.png");
Console.WriteLine(watch.ElapsedMilliseconds);
